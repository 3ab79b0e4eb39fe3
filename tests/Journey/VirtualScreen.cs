using System.Diagnostics;

namespace MORV.Tests;

/// <summary>An invisible display with a mouse and a keyboard of its own.</summary>
internal sealed class VirtualScreen : IDisposable
{
    public const int WIDTH = 640, HEIGHT = 360;

    private readonly Process m_server;

    public VirtualScreen()
    {
        // The server chooses a free display number, and prints it once it is ready. It ends when its input is closed, which also happens if
        // the tests are killed.
        var server = $"Xvfb -displayfd 1 -screen 0 {WIDTH}x{HEIGHT}x24 -noreset </dev/null & read -r _; kill $!; wait";
        m_server = Process.Start(new ProcessStartInfo("sh", ["-c", server])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        Display = $":{m_server.StandardOutput.ReadLine()}";
    }

    public string Display { get; }

    /// <param name="deed">A command for xdotool, such as "mousemove 10 20" or "keydown space".</param>
    public void Do(string deed)
    {
        using var hand = Process.Start(new ProcessStartInfo("xdotool", deed) { Environment = { ["DISPLAY"] = Display } })!;
        hand.WaitForExit();
    }

    public void Dispose()
    {
        m_server.StandardInput.Close();
        m_server.WaitForExit();
        m_server.Dispose();
    }
}
