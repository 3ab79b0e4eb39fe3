using Engine;
using static SDL.SDL3;

namespace Desktop.Devices;

/// <summary>Limits the frame rate.</summary>
internal sealed class FrameLimiter
{
    private const ulong Second = 1_000_000_000, Millisecond = 1_000_000;

    private bool? m_wantsSync;
    private bool m_hasSync;
    private ulong m_lastEnd, m_lastPicture;

    /// <summary>
    /// Returns whether to draw in this frame, and notes the time if so. PERF: during the launch there are more frames than the screen can
    /// show, and drawing takes as long as several of them. If the last picture was drawn only a moment ago, this one is skipped.
    /// </summary>
    public bool TryBeginPicture(DeviceFacts device)
    {
        var now = SDL_GetTicksNS();
        if (now < m_lastPicture + Second / 2 / (ulong)Math.Max(device.RefreshRate, 1)) return false;
        m_lastPicture = now;
        return true;
    }

    /// <summary>Waits after a picture was shown until the next frame is due. An answer from the service ends the wait early.</summary>
    public void Wait(App app, DeviceFacts device, bool isSeen)
    {
        if (m_wantsSync != device.VerticalSync)
        {
            m_wantsSync = device.VerticalSync;
            m_hasSync = SDL_GL_SetSwapInterval(device.VerticalSync ? 1 : 0);
        }

        // Vertical sync only limits the frame rate if the driver supports it and the window is visible.
        var isUnpaced = !isSeen || device.VerticalSync && !m_hasSync;
        var rate = device.TargetFrameRate > 0 ? device.TargetFrameRate : isUnpaced ? device.RefreshRate : 0;
        var now = SDL_GetTicksNS();
        m_lastEnd = Math.Max(now, rate > 0 ? m_lastEnd + Second / (ulong)rate : 0);
        // This wait isn't exact, so SDL waits for the rest of the time.
        if (m_lastEnd >= now + 2 * Millisecond && app.WaitForPost((int)((m_lastEnd - now) / Millisecond) - 1))
        {
            m_lastEnd = SDL_GetTicksNS();
            return;
        }
        now = SDL_GetTicksNS();
        if (m_lastEnd > now) SDL_DelayNS(m_lastEnd - now);
    }
}
