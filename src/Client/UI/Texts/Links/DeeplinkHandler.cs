namespace MORV.Client;

/// <summary>Receives the links of one scheme, "SCHEME://NAME?KEY=value", and passes each to the controller for its name.</summary>
public sealed class DeeplinkHandler : PolymorphicListEntry
{
    private const char LINK_PARAM_SEPARATOR = '?';
    private const string URL_SCHEME_SEPARATOR = "://", URL_SCHEME_SEPARATOR_ALT = ":";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(DeeplinkHandler), LogLevel.DebugHigh);

    private readonly string m_deeplinkURLScheme = "";
    private readonly DeeplinkControllerList m_deeplinkControllers = [];

    /// <summary>The scheme. By default the game's own.</summary>
    public string URLScheme =>
        m_deeplinkURLScheme != "" ? m_deeplinkURLScheme : ApplicationSettings.Instance.GetValue<string>(BaseSettings.Prefix, "DeepLinkSchema") ?? "";

    public void RegisterURLScheme() => HyperlinkController.RegisterURLSchemeHandler(URLScheme, OpenURL);

    public void UnregisterURLScheme() => HyperlinkController.UnregisterURLSchemeHandler(URLScheme);

    /// <summary>Opens a link. Ignores links of other schemes, and those without a controller.</summary>
    public void OpenURL(string url)
    {
        var parts = WithoutScheme(url).Split(LINK_PARAM_SEPARATOR);
        var follower = parts[0] == "" ? null : m_deeplinkControllers.FirstOrDefault(controller => controller?.CanHandleLink(parts[0]) == true);
        if (follower is null)
            sm_log.DebugHigh($"no controller handles the link \"{url}\"");
        else
            follower.HandleLink(parts.ElementAtOrDefault(1));
    }

    private string WithoutScheme(string url)
    {
        string[] prefixes = [URLScheme + URL_SCHEME_SEPARATOR, URLScheme + URL_SCHEME_SEPARATOR_ALT];
        var prefix = Array.Find(prefixes, prefix => url.StartsWith(prefix, StringComparison.Ordinal));
        return prefix is null ? "" : url[prefix.Length..];
    }
}

public sealed class DeeplinkHandlerList : PolymorphicListBase<DeeplinkHandler>;

public sealed class DeeplinkControllerList : PolymorphicListBase<DeeplinkController>;
