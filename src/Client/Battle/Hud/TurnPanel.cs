namespace MORV.Client;

/// <summary>The lower part of the HUD: the fighter whose turn it is, with their health and effects, and a hero's skills as cards.</summary>
public sealed class TurnPanel : Component
{
    /// <summary>How much larger the background of the description is than its text.</summary>
    private static readonly Vector2 sm_margins = new(24, 6);

    [FromLayout] private readonly Image m_activePortrait = null!;
    [FromLayout] private readonly Label m_activeNameText = null!, m_healthText = null!;
    [FromLayout] private readonly Image m_healthFill = null!;
    [FromLayout] private readonly EffectRow m_effects = null!;
    [FromLayout] private readonly EntryListElement m_skillAnchor = null!;
    [FromLayout, TemplateIDField] private readonly int m_skillEntryTID;
    [FromLayout] private readonly Animator m_animator = null!;

    /// <summary>Describes the selected skill while it is waiting for its target.</summary>
    [FromLayout] private readonly Label m_description = null!;

    [FromLayout] private readonly SceneObject m_descriptionGround = null!;

    /// <summary>Shown while the battle waits for the player to select a target.</summary>
    [FromLayout] private readonly Label m_pickFoe = null!, m_pickAlly = null!;

    private CombatantInstance? m_fighter;
    private List<CombatSkillEntry> m_cards = [];
    private CombatSkillEntry? m_described;
    private (int Health, int MaxHealth) m_shown;
    private List<AugmentInstance>? m_shownEffects;

    private bool HasCards => m_fighter is { CurrentTeam: CombatTeamID.Player } or { IsUIControlled: true };

    /// <summary>
    /// Whether the cards are shown until a skill is used. With auto-play they are, although they can't be pressed. Without it, a hero who was
    /// dared shows none, because the player can't choose their skill.
    /// </summary>
    private bool ShowsCards => m_fighter is { IsUIControlled: true } or { CurrentTeam: CombatTeamID.Player, Combat.AutoPlayTurnStart: true };

    public void Show(CombatantInstance? fighter)
    {
        m_fighter = fighter;
        m_shown = (-1, -1);
        m_shownEffects = null;
        m_described = null;
        m_description.Text = "";
        m_descriptionGround.IsActive = false;
        m_skillAnchor.ClearEntries();
        Owner.IsActive = fighter is not null;
        if (fighter is null)
            return;

        m_activePortrait.ShowPortraitOf(fighter);
        m_activeNameText.SetText(fighter.Template!.Appearance?.Name);
        if (HasCards)
        {
            foreach (var skill in fighter.ActivatableSkills.Where(skill => !skill.IsLocked || fighter.Combat!.InitInfo.CSRCombat))
            {
                m_skillAnchor.AddEntry<CombatSkillEntry>(m_skillEntryTID)?.Initialize(
                    skill, fighter.InputHandler as PlayerInputHandler, !CombatHUDUI.TutorialSkillButtonsEnabled,
                    Key.D1 + (m_skillAnchor.EntryCount - 1));
            }
            if (fighter.PassiveTalents is [var passive, ..])
                m_skillAnchor.AddEntry<CombatSkillEntry>(m_skillEntryTID)?.Initialize(passive.Template);
        }
        m_cards = m_skillAnchor.GetEntryList<CombatSkillEntry>();
        OnTurnStepUpdated(fighter.Combat!.ExecutingCombatStep.TurnStep);
        OnUpdate();
    }

    /// <summary>
    /// Called when a wave arrives, before its first turn. A fighter who fell in their own turn would still be shown, although they are gone.
    /// </summary>
    public void HideFallen()
    {
        if (m_fighter is { IsAlive: false })
            Show(null);
    }

    /// <summary>Shows the cards until a skill is used. Then they leave the screen to the fighters.</summary>
    public void OnTurnStepUpdated(CombatTurnStep step) => m_animator.SetBool(
        "bSkills", ShowsCards && step is >= CombatTurnStep.ShowTurnIndicators and <= CombatTurnStep.SelectSkill);

    protected override void OnUpdate()
    {
        if (m_fighter is not { } fighter)
            return;

        if (m_shown != (fighter.CurrentHealth, fighter.MaxHealth))
        {
            m_shown = (fighter.CurrentHealth, fighter.MaxHealth);
            m_healthFill.Fill = DisplayNumbers.HealthBar(fighter.HealthPercentage);
            m_healthFill.Color = HealthBarUI.ColorOfHealth(fighter);
            HealthBarUI.ShowHealth(m_healthText, fighter);
        }
        if (m_shownEffects?.SequenceEqual(fighter.Augments) != true)
        {
            m_shownEffects = [.. fighter.Augments];
            m_effects.Show(fighter);
        }

        // The tooltip of a card covers the description, and says the same.
        var showsLine = fighter.Waiting && !m_cards.Exists(static card => card.IsExplained);
        var described = showsLine ? m_cards.Find(static card => card.IsSelected) : null;
        if (described != m_described)
        {
            m_described = described;
            m_description.SetWords(() => EffectGlossary.WithExplanations(m_described?.Description));
            m_descriptionGround.IsActive = described is not null;
        }
        if (described is not null)
            m_descriptionGround.Box!.SizeDelta = m_description.Layout.Size + sm_margins;

        var target = fighter is { Waiting: true, TargetableCombatants: [var first, ..] } ? first : null;
        m_pickAlly.Owner.IsActive = target?.CurrentTeam == fighter.CurrentTeam;
        m_pickFoe.Owner.IsActive = target is not null && !m_pickAlly.Owner.IsActive;
    }
}
