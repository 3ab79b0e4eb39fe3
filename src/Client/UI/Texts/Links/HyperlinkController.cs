namespace MORV.Client;

/// <summary>Decides what a click on a link does: a handler of the game takes its scheme, or the player's browser opens it.</summary>
public static class HyperlinkController
{
    public const char SEPARATOR = ':';

    private static readonly LogSubSystem sm_log = LogSubSystem.Create("Hyperlink");
    private static readonly Dictionary<string, Action<string>?> sm_registeredURLSchemes = new(StringComparer.OrdinalIgnoreCase);

    static HyperlinkController() => AppStatics.OnReset(sm_registeredURLSchemes.Clear);

    /// <param name="scheme">As "game" or "game:", in any case. It replaces an earlier handler.</param>
    /// <param name="handler">Gets the whole address. Null: links of this scheme do nothing.</param>
    public static void RegisterURLSchemeHandler(string? scheme, Action<string>? handler)
    {
        if (scheme?.TrimEnd(SEPARATOR) is { Length: > 0 } name)
            sm_registeredURLSchemes[name] = handler;
    }

    public static void UnregisterURLSchemeHandler(string? scheme) => sm_registeredURLSchemes.Remove(scheme?.TrimEnd(SEPARATOR) ?? "");

    /// <summary>Links also come with news and mail: the system gets only web pages, which start no program.</summary>
    public static void OpenURL(string? url)
    {
        if (string.IsNullOrEmpty(url))
            return;

        if (url.Split(SEPARATOR, 2) is [var scheme, _] && sm_registeredURLSchemes.TryGetValue(scheme, out var handler))
            handler?.Invoke(url);
        else if (!Device.Open(url))
            sm_log.Warning($"the link \"{url}\" was not opened");
    }

    /// <summary>Opens the link of a label's own tags that lies under the pointer, if one does.</summary>
    internal static void OpenLinkAt(Label label, PointerEvent e)
    {
        if (label.LinkAt(e.Position) is >= 0 and var index)
            OpenURL(label.Layout.Links[index].Target);
    }
}
