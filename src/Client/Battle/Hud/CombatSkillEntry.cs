using System.Globalization;

namespace MORV.Client;

/// <summary>
/// A skill as a card: light if it can be used, raised if it's selected, and dark during its cooldown. Passive skills are also dark.
/// </summary>
public sealed class CombatSkillEntry : Component, IPointerHover
{
    private const float LIFT = 8, HOVER_LIFT = 4, LIFT_SPEED = 18;

    [FromLayout] private readonly CoreButton m_button = null!;
    [FromLayout] private readonly Image m_card = null!, m_seal = null!, m_icon = null!, m_cooldownFill = null!;
    [FromLayout] private readonly SceneObject m_halo = null!;
    [FromLayout] private readonly Label m_nameText = null!, m_noteText = null!, m_cooldownText = null!, m_keyText = null!;
    [FromLayout] private readonly List<Image> m_diceIcons = [];

    /// <summary>The parts to which tutorials point. They are found by the skill's id.</summary>
    [FromLayout] private readonly List<NamedObject> m_tutorialObjects = [];

    private CombatantSkillInstance? m_skill;
    private PlayerInputHandler? m_input;
    private bool m_forcedOff, m_isHovered;
    private (bool Ready, int Cooldown)? m_shown;

    /// <summary>Whether the player has selected the skill, or it is being used.</summary>
    public bool IsSelected => m_skill is not null
        && m_skill == (m_input is { IsChoosing: true } ? m_input.SelectedSkill : m_skill.Combat!.ExecutingCombatStep.SelectedSkill);

    /// <summary>Whether its tooltip is open.</summary>
    public bool IsExplained => Tooltip.IsOpen;

    public string Description => m_skill?.Describe(m_skill.SaveData?.Progress) ?? "";

    /// <summary>The tooltip. It's attached to the button, because the button doesn't pass presses on.</summary>
    private SkillTooltipEmitter Tooltip => field ??= m_button.Owner.Get<SkillTooltipEmitter>()!;

    private bool CanBePressed => !m_forcedOff && m_input is { IsChoosing: true } && m_input.CanSelectSkill(m_skill!);

    /// <param name="forcedOff">Whether a tutorial has disabled all skills.</param>
    /// <param name="key">The key that selects the skill, like a click.</param>
    public void Initialize(CombatantSkillInstance skill, PlayerInputHandler? input, bool forcedOff, Key key)
    {
        StopListening();
        Show(skill.Template.Appearance);
        m_skill = skill;
        m_input = input;
        m_forcedOff = forcedOff;
        m_button.Shortcut = key;
        m_keyText.Text = $"{key - Key.D1 + 1}";
        m_tutorialObjects.ForEach(it => it.NamePostfix = skill.Template.TID.ToString(CultureInfo.InvariantCulture));
        Tooltip.Initialize(skill);
        m_diceIcons.ShowDiceOf(skill);
        Listen(skill, nameof(skill.OnCooldownRemainingChanged), Refresh);
        OnUpdate();
    }

    public void Initialize(TalentTemplate passive)
    {
        StopListening();
        Show(passive.Appearance);
        Tooltip.Initialize(passive);
        m_diceIcons.ShowDiceOf(null);
        m_noteText.SetText("BATTLE_SKILL_BY_ITSELF");
        ShowAs(ready: false);
    }

    public void Refresh()
    {
        if (m_skill is not { } skill)
            return;

        // While the skill is being used, its cooldown has already begun, but the card still looks ready.
        var state = (Ready: IsSelected || skill.CanBeChosen && !m_forcedOff, skill.CooldownRemaining);
        if (m_shown == state)
            return;
        if (m_shown is { Cooldown: > 0 } && state is { Ready: true, CooldownRemaining: 0 })
            Owner.Get<Animator>()?.SetTrigger("tReady");
        m_shown = state;
        var rest = skill.GetMaxCooldown();
        if (!state.Ready)
            m_noteText.SetText(skill.CanActivate ? "BATTLE_SKILL_DISABLED" : "BATTLE_TURNS", MadlibBlock.With("AMT", skill.CooldownRemaining));
        else
            m_noteText.SetText(rest > 0 ? "BATTLE_SKILL_RESTS" : "BATTLE_SKILL_ALWAYS", MadlibBlock.With("AMT", rest));
        m_cooldownFill.Fill = skill.CooldownRemaining / (float)Math.Max(1, rest);
        m_cooldownText.SetMadlibArgs("AMT", skill.CooldownRemaining);
        ShowAs(state.Ready);
    }

    void IPointerHover.OnPointerEnter(PointerEvent e) => m_isHovered = true;

    void IPointerHover.OnPointerExit(PointerEvent e) => m_isHovered = false;

    protected override void OnUpdate()
    {
        if (m_skill is null)
            return;
        Refresh();
        m_button.IsInteractable = CanBePressed;
        var selected = m_halo.IsActive = IsSelected;
        var lift = selected ? LIFT : m_isHovered && m_button.IsInteractable ? HOVER_LIFT : 0;
        m_card.Owner.Box!.AnchoredPosition =
            Vector2.Lerp(m_card.Owner.Box.AnchoredPosition, new(0, lift), Math.Min(1, Clock.Delta * LIFT_SPEED));
    }

    protected override void OnDeactivated()
    {
        m_skill = null;
        m_input = null;
    }

    private void Show(AppearanceComponent? appearance)
    {
        m_skill = null;
        m_input = null;
        m_shown = null;
        m_isHovered = false;
        m_halo.IsActive = false;
        m_button.IsInteractable = false;
        m_button.Shortcut = Key.None;
        m_keyText.Text = "";
        m_card.Owner.Box!.AnchoredPosition = Vector2.Zero;
        ShowIcon(AssetFactory.Instance.FindAssetPath(appearance?.SpriteTID ?? tid.NULL)?.Split('/') ?? []);
        m_nameText.SetText(appearance?.Name);
    }

    /// <summary>A skill's normal picture is a sign on a square tile. The card shows the sign on a round seal of the tile's colour.</summary>
    private void ShowIcon(string[] path)
    {
        m_icon.Style = $"icon {path.LastOrDefault()}";
        m_seal.Color = Theme.Color(path is [.., "signs", var ground, _] ? $"dice.{ground}.body" : "dice.night.body");
    }

    private void ShowAs(bool ready)
    {
        var alpha = ready ? 1 : 0.45f;
        var isCooling = !ready && m_skill is { CooldownRemaining: > 0 };
        m_card.Style = ready ? "sheet" : "panel";
        m_seal.Color = m_seal.Color with { A = alpha };
        // Fainter behind the number of turns.
        m_icon.Color = m_icon.Color with { A = isCooling ? 0.15f : alpha };
        m_cooldownFill.Owner.IsActive = isCooling;
        m_cooldownText.Owner.IsActive = isCooling;
        m_nameText.Color = Theme.Color(ready ? "ink" : "creamFaint");
        m_noteText.Color = m_keyText.Color = Theme.Color(ready ? "inkSoft" : "creamFaint");
        m_diceIcons.ForEach(icon => icon.Color = new(1, 1, 1, alpha));
    }

    [FromLayout]
    private void OnClicked()
    {
        if (!CombatHUDUI.TutorialSkillButtonsNonInteractable)
            m_input?.SelectSkill(m_skill!);
    }
}
