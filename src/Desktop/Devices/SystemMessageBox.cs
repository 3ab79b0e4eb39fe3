using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using SDL;
using static SDL.SDL3;

namespace Desktop.Devices;

/// <summary>A simple message box of the operating system.</summary>
internal static unsafe partial class SystemMessageBox
{
    /// <returns>The index of the chosen button, or -1.</returns>
    public static int Show(string title, string text, string[] captions)
    {
        // Not every system wraps long lines, and the font of X11's own box may show a curly apostrophe as "¢".
        var lines = LongLine().Replace(text, "$1\n").Replace('’', '\'');
        nint[] texts = [.. new[] { title, lines }.Concat(captions).Select(Marshal.StringToCoTaskMemUTF8)];
        var buttons = stackalloc SDL_MessageBoxButtonData[captions.Length];
        for (var i = 0; i < captions.Length; i++) buttons[i] = new() { buttonID = i, text = (byte*)texts[2 + i] };
        buttons[0].flags |= SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT;
        buttons[captions.Length - 1].flags |= SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT;
        var box = new SDL_MessageBoxData
        {
            flags = SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR | SDL_MessageBoxFlags.SDL_MESSAGEBOX_BUTTONS_LEFT_TO_RIGHT,
            title = (byte*)texts[0],
            message = (byte*)texts[1],
            numbuttons = captions.Length,
            buttons = buttons,
        };

        // Without this, X11's own box ends each line at the first letter outside ASCII if the player's locale isn't installed.
        _ = SDL_setenv_unsafe("LC_ALL", "C.UTF-8", overwrite: 1);
        var chosen = -1;
        bool wasShown = SDL_ShowMessageBox(&box, &chosen);
        Array.ForEach(texts, Marshal.FreeCoTaskMem);
        return wasShown ? chosen : -1;
    }

    [GeneratedRegex(@"(?=.{71})(.{1,70}) ")]
    private static partial Regex LongLine();
}
