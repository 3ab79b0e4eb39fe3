namespace MORV.Client;

/// <summary>The effects that a fighter carries, as small signs; those that don't fit are counted.</summary>
public sealed class EffectRow : EntryListElement
{
    private readonly int m_entryTID;
    private readonly int m_maxAugments = 5;
    private readonly Label m_moreText = null!;

    public void Show(CombatantInstance fighter)
    {
        ClearEntries();
        var visible = fighter.Augments.FindAll(static augment => augment.Template.Appearance is { m_spriteTID: not tid.NULL });
        foreach (var augment in visible.Take(m_maxAugments))
            AddEntry<EffectSign>(m_entryTID)?.Initialize(augment);

        m_moreText.Owner.IsActive = visible.Count > m_maxAugments;
        m_moreText.Owner.SiblingIndex = int.MaxValue;
        m_moreText.SetText("BATTLE_FLOAT_GAIN", MadlibBlock.With("AMT", visible.Count - m_maxAugments));
    }
}

/// <summary>One effect, with the turns or charges that it has left.</summary>
public sealed class EffectSign : Component
{
    /// <summary>What lasts longer than this is meant to last the battle, and shows no number.</summary>
    private const int LONGEST_COUNTED = 9;

    private readonly Image m_icon = null!;
    private readonly Label m_duration = null!;
    private readonly TooltipArea m_tooltip = null!;

    private AugmentInstance? m_augment;

    public void Initialize(AugmentInstance augment)
    {
        m_augment = augment;
        m_icon.ApplySprite(augment.Template.Appearance!.m_spriteTID);
        m_tooltip.Madlibs.AddArg("NAME", augment.Template.Appearance.Name).AddWords("DESC", () => augment.Describe());
        Listen(augment, nameof(augment.OnDurationChanged), ShowDuration);
        ShowDuration();
    }

    protected override void OnDeactivated() => m_augment = null;

    private void ShowDuration() =>
        m_duration.Text = m_augment!.RemainingDuration is > 0 and <= LONGEST_COUNTED and var left ? $"{left}" : "";
}
