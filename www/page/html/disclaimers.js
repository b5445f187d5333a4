const { agreementHost, packageName } = window.appConf;
fetch(`${agreementHost}?r=shop/user/getAgreement&package=${encodeURIComponent(packageName)}`)
  .then((response) => response.json())
  .then(({ status, data }) => {
    if (Number(status) !== 0) return;
    // Use a sandboxed frame, so that the agreement's HTML cannot run scripts.
    const frame = document.createElement('iframe');
    frame.sandbox = '';
    // Repeat the page's opt-out of darkening, because a frame doesn't inherit it.
    frame.srcdoc = `<meta name="color-scheme" content="only light">${data.agreement}`;
    frame.style.cssText = 'width:100%;height:calc(100vh - 32px);border:0';
    document.getElementById('content').append(frame);
  })
  .catch(() => {});
