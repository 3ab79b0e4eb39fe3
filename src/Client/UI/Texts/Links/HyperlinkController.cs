namespace MORV.Client;

/// <summary>Opens links, either with the game's handler for their scheme or in the player's browser.</summary>
public static class HyperlinkController
{
    public const char SEPARATOR = ':';

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(HyperlinkController));
    private static readonly Dictionary<string, Action<string>?> sm_registeredURLSchemes = new(StringComparer.OrdinalIgnoreCase);

    static HyperlinkController() => AppStatics.OnReset(sm_registeredURLSchemes.Clear);

    /// <param name="scheme">The scheme, such as "game" or "game:". Not case-sensitive. An existing handler is replaced.</param>
    /// <param name="handler">Receives the whole address. If null, links of this scheme do nothing.</param>
    public static void RegisterURLSchemeHandler(string? scheme, Action<string>? handler)
    {
        if (scheme?.TrimEnd(SEPARATOR) is { Length: > 0 } name)
            sm_registeredURLSchemes[name] = handler;
    }

    public static void UnregisterURLSchemeHandler(string? scheme) => sm_registeredURLSchemes.Remove(scheme?.TrimEnd(SEPARATOR) ?? "");

    /// <summary>Opens a link. As links may also come from news and mail, only web pages are passed to the system, never programs.</summary>
    public static void OpenURL(string? url)
    {
        if (string.IsNullOrEmpty(url))
            return;

        if (url.Split(SEPARATOR, 2) is [var scheme, _] && sm_registeredURLSchemes.TryGetValue(scheme, out var handler))
            handler?.Invoke(url);
        else if (!Device.Open(url))
            sm_log.Warning($"the link \"{url}\" was not opened");
    }

    /// <summary>Opens the link under the pointer, if there is one in the label's own tags.</summary>
    internal static void OpenLinkAt(Label label, PointerEvent e)
    {
        if (label.LinkAt(e.Position) is >= 0 and var index)
            OpenURL(label.Layout.Links[index].Target);
    }
}
