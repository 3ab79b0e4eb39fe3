namespace MORV.Client;

/// <summary>Part of a screen that shows something which time alone changes.</summary>
public abstract class ClockedPanel : Component
{
    private double m_nextTick;

    /// <summary>As the value "TIME" of a text.</summary>
    protected static MadlibBlock TimeUntil(DateTime end) =>
        MadlibBlock.With("TIME", Session.LocSettings.GenerateTimeRemainingText(end, Session.UtcNow));

    /// <summary>Called when it appears, and then once a second.</summary>
    protected abstract void Tick();

    protected override void OnActivated()
    {
        m_nextTick = 0;
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        if (Clock.RealNow < m_nextTick)
            return;
        m_nextTick = Clock.RealNow + 1;
        Tick();
    }
}
