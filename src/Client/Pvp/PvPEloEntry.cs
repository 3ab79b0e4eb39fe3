namespace MORV.Client;

/// <summary>Shows how a fight has changed the player's rank points. The total and the change below it count up or down to their values.</summary>
public sealed class PvPEloEntry : EntryVisual
{
    [FromLayout] private readonly DescriptorVisual? m_descriptorVisual;

    /// <summary>One of these is shown.</summary>
    [FromLayout] private readonly Label m_noChangeText = null!, m_negativeChangeText = null!, m_positiveChangeText = null!;

    [FromLayout] private readonly float m_lerpTime = 0.5f, m_initialDelay = 0.25f;

    private PvPDisplayInfo? m_displayInfo;
    private Routine? m_counting;

    /// <summary>The new total. If the display info doesn't contain it, the player's current one.</summary>
    private long NewValue => m_displayInfo?.NewValue ?? Session.PvPSaveData.RankPoints;

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null)
    {
        base.Initialize(displayInfo, uiMarker, overrideClickAction);
        m_displayInfo = displayInfo as PvPDisplayInfo;
        if (m_displayInfo is null)
            return;
        CreateDisplayInfoOverlay(m_displayInfo.GetEntryOverlayTID());
        m_descriptorVisual?.Initialize(m_displayInfo.Descriptor);
        SetEloText(NewValue, m_displayInfo.MinAmount);
        StartRevealAnimation();
    }

    public void SetEloText(long amount, int change)
    {
        m_noChangeText.Owner.IsActive = change == 0;
        m_negativeChangeText.Owner.IsActive = change < 0;
        m_positiveChangeText.Owner.IsActive = change > 0;
        foreach (var text in (Label[])[m_noChangeText, m_negativeChangeText, m_positiveChangeText])
        {
            text.SetMadlibArgs("CURRELO", amount, refresh: false);
            text.SetMadlibArgs("CHANGEAMT", Math.Abs(change));
        }
    }

    public override void StartRevealAnimation()
    {
        if (m_displayInfo is null || !IsLive)
            return;
        m_counting?.Cancel();
        m_counting = StartRoutine(Count(NewValue, m_displayInfo.MinAmount));
    }

    public override void DefaultClickAction() => m_displayInfo?.Descriptor.OpenInspector();

    protected override void OnActivated() => StartRevealAnimation();

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        m_counting?.Cancel();
        m_counting = null;
        m_displayInfo = null;
    }

    private IEnumerator Count(long newValue, int change)
    {
        SetEloText(newValue - change, 0);
        if (m_initialDelay > 0)
            yield return Wait.RealSeconds(m_initialDelay);
        for (float elapsed = 0; elapsed < m_lerpTime; elapsed += Clock.RealDelta)
        {
            var part = (int)MathF.Round(change * elapsed / m_lerpTime);
            SetEloText(newValue - change + part, part);
            yield return null;
        }
        SetEloText(newValue, change);
    }
}
