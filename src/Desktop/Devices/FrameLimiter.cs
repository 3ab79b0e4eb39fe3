using Engine;
using static SDL.SDL3;

namespace Desktop.Devices;

/// <summary>Keeps frames from coming faster than they are wanted.</summary>
internal sealed class FrameLimiter
{
    private const ulong Second = 1_000_000_000, Millisecond = 1_000_000;

    private bool? m_wantsSync;
    private bool m_hasSync;
    private ulong m_lastEnd, m_lastPicture;

    /// <summary>
    /// PERF: the launch has more frames than the screen can show, and each picture takes the time of several of them. So one that would
    /// come much too soon after the last is left out.
    /// </summary>
    public bool ShouldDraw(DeviceFacts device)
    {
        var now = SDL_GetTicksNS();
        if (now < m_lastPicture + Second / 2 / (ulong)Math.Max(device.RefreshRate, 1)) return false;
        m_lastPicture = now;
        return true;
    }

    /// <summary>After the picture is shown. An answer of the service needn't wait for the full time: the next frame takes it at once.</summary>
    public void Wait(App app, DeviceFacts device, bool isSeen)
    {
        if (m_wantsSync != device.VerticalSync)
        {
            m_wantsSync = device.VerticalSync;
            m_hasSync = SDL_GL_SetSwapInterval(device.VerticalSync ? 1 : 0);
        }

        // The screen sets the pace only where the driver lets it, and only for a window that it shows.
        var isUnpaced = !isSeen || device.VerticalSync && !m_hasSync;
        var rate = device.TargetFrameRate > 0 ? device.TargetFrameRate : isUnpaced ? device.RefreshRate : 0;
        var now = SDL_GetTicksNS();
        m_lastEnd = Math.Max(now, rate > 0 ? m_lastEnd + Second / (ulong)rate : 0);
        // That wait isn't exact, so the last of the time is left to the window's library.
        if (m_lastEnd >= now + 2 * Millisecond && app.WaitForPost((int)((m_lastEnd - now) / Millisecond) - 1))
        {
            m_lastEnd = SDL_GetTicksNS();
            return;
        }
        now = SDL_GetTicksNS();
        if (m_lastEnd > now) SDL_DelayNS(m_lastEnd - now);
    }
}
