namespace MORV.Client;

/// <summary>One face of a die, flat: open, still to come, or not drawn yet.</summary>
public sealed class DiceFaceEntry : EntryVisual
{
    private const float LOCKED_ALPHA = 0.25f, NEXT_ALPHA = 0.7f;

    private readonly Image m_sign = null!;
    private readonly SceneObject m_unknownParent = null!, m_lockedParent = null!, m_levelUnlockIndicator = null!;
    private readonly TooltipArea m_tooltip = null!;
    [TemplateIDField] private readonly int m_upgradeFX;

    private int m_unlockLevel;
    private bool m_isKnown;

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null)
    {
        base.Initialize(displayInfo, uiMarker, overrideClickAction);
        Initialize((displayInfo as DescriptorDisplayInfo)?.Descriptor as DieFaceDescriptor, isUnlocked: true, isNext: false);
    }

    /// <param name="face">Null: not drawn yet.</param>
    /// <param name="isNext">The upgrade that is being looked at would open it.</param>
    /// <param name="unlockLevel">From 0.</param>
    public void Initialize(DieFaceDescriptor? face, bool isUnlocked, bool isNext, int unlockLevel = 0)
    {
        (m_unlockLevel, m_isKnown) = (unlockLevel, face is not null);
        m_tooltip.Describe(face?.DisplayName, face?.Description ?? "BAG_SIDE_UNKNOWN");
        m_sign.ApplySprite(face?.UISpriteTID ?? 0);
        m_sign.Owner.IsActive = face is not null;
        m_sign.Color = new(1, 1, 1, isUnlocked ? 1 : isNext ? NEXT_ALPHA : LOCKED_ALPHA);
        (m_unknownParent.IsActive, m_lockedParent.IsActive, m_levelUnlockIndicator.IsActive) = (face is null, !isUnlocked, isNext);
    }

    /// <summary>A face that was drawn for this level lights up.</summary>
    /// <returns>Null: it was known before, or isn't there yet.</returns>
    public EffectHelper? CheckForUpgradeEffect(int level) =>
        level >= m_unlockLevel && !m_isKnown ? EffectHelper.CreateEffectUI(m_upgradeFX, Owner) : null;

    protected override void DefaultClickAction() => m_tooltip.ShowTooltip();
}
