using System.Net;
using System.Text;

namespace Quarry.Services.Hub;

/// <summary>A web page in the hub's colours. All texts come from "site.json" of the economy, in the reader's language.</summary>
internal sealed class SitePage
{
    private readonly StringBuilder m_body = new();
    private readonly Dictionary<string, Dictionary<string, string>> m_texts;
    private readonly string? m_mediaPath;
    private readonly string m_language;
    private readonly string? m_code;
    private readonly string m_title;

    private SitePage(Dictionary<string, Dictionary<string, string>> texts, string? mediaPath, string language, string? code, string title)
    {
        (m_texts, m_mediaPath, m_language, m_code) = (texts, mediaPath, language, code);
        m_title = Translate(title);
    }

    /// <returns>Null where nobody has written one of that name.</returns>
    public static SitePage? Create(HubConfigs configs, string? mediaPath, string language, string? code, string title)
    {
        var texts = configs.GetEconomy<Dictionary<string, Dictionary<string, string>>>("site");
        return texts.ContainsKey(title) ? new SitePage(texts, mediaPath, language, code, title) : null;
    }

    public SitePage Text(string key) => Add($"<p>{Translate(key)}</p>");

    public SitePage Strong(string key, string value = "") =>
        Add($"<p class='strong'>{Translate(key).Replace("{0}", WebUtility.HtmlEncode(value))}</p>");

    public SitePage Picture(string name) => Add($"<img class='wide' alt='' src='{Read(name)}'>");

    public SitePage Button(string key, string item) => Add(CreateForm(Translate(key), item, isOpen: true));

    public SitePage Offer(string icon, string title, string text, string button, string price, string item, bool isOpen) => Add(
        $"<section><img alt='' src='{Read(icon)}'><div><h2>{WebUtility.HtmlEncode(title)}</h2><p>{WebUtility.HtmlEncode(text)}</p></div>"
        + CreateForm($"{Translate(button)}<br><small>{WebUtility.HtmlEncode(price)}</small>", item, isOpen) + "</section>");

    /// <summary>Whoever comes back to it by the browser's button gets it anew: what it said and the numbers of its forms are out of date.</summary>
    public string Write() => $$"""
        <!DOCTYPE html>
        <html>
        <head><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>{{m_title}} · Quarry</title>
        <style>
        body { margin: 0; min-height: 100vh; display: grid; place-items: center;
            background: radial-gradient(#2b3f48, #10171c); color: #e8ecef; font: 18px/1.55 Inter, system-ui, sans-serif; }
        main { width: min(40rem, 100vw - 3rem); padding: 1.5rem; }
            h1 { font-size: 2rem; margin: 0 0 1rem; } h2 { font-size: 1.1rem; margin: 0; } p { margin: .2rem 0 1rem; color: #c9d1d7; }
        .strong { color: #f2a93b; font-weight: 600; } .wide { width: 100%; border-radius: 16px; margin-bottom: 1rem; }
        section { display: flex; gap: 1rem; align-items: center; background: #161d23; border: 1px solid #ffffff1f;
            border-radius: 16px; padding: 1rem; margin-bottom: .8rem; }
        section img { width: 56px; height: 56px; object-fit: contain; } section div { flex: 1; } section p { margin: 0; font-size: .9rem; }
        button { font: inherit; font-weight: 600; line-height: 1.25; background: #f2a93b; color: #201505;
            border: 0; border-radius: 12px; padding: .7rem 1.3rem; cursor: pointer; }
        button:disabled { background: #39434b; color: #8a949c; cursor: default; }
        /* The answer has the same button below the pointer: the second click of a double click would order again. */
        button { animation: wake .6s; } @keyframes wake { from, to { pointer-events: none; } }
        </style></head>
        <body onpageshow="if (event.persisted) location.reload()"><main><h1>{{m_title}}</h1>{{m_body}}</main></body>
        </html>
        """;

    private SitePage Add(string html)
    {
        m_body.Append(html);
        return this;
    }

    /// <summary>By its number the server takes it only once, however often the button is pressed before the answer is there.</summary>
    private string CreateForm(string label, string item, bool isOpen) => $"""
        <form method='post'>
        <input type='hidden' name='code' value='{WebUtility.HtmlEncode(m_code)}'>
        <input type='hidden' name='item' value='{WebUtility.HtmlEncode(item)}'>
        <input type='hidden' name='number' value='{Guid.NewGuid()}'>
        <button{(isOpen ? "" : " disabled")}>{label}</button>
        </form>
        """;

    private string Translate(string key) => WebUtility.HtmlEncode(m_texts[key].GetValueOrDefault(m_language) ?? m_texts[key]["English"]);

    /// <summary>Within the page, so that it needs no other address.</summary>
    private string Read(string name)
    {
        var file = Path.Combine(m_mediaPath ?? "", "Hub", name + ".png");
        return File.Exists(file) ? "data:image/png;base64," + Convert.ToBase64String(File.ReadAllBytes(file)) : "";
    }
}
