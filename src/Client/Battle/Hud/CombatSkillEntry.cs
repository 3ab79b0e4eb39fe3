namespace MORV.Client;

/// <summary>
/// A skill as a card: paper while it can be used, lifted while it is chosen, dark while it rests. A passive is dark too.
/// </summary>
public sealed class CombatSkillEntry : Component, IPointerHover
{
    private const float LIFT = 12, HOVER_LIFT = 4, LIFT_SPEED = 18;

    private readonly CoreButton m_button = null!;
    private readonly Image m_card = null!, m_icon = null!;
    private readonly SceneObject m_halo = null!, m_chip = null!;
    private readonly Label m_nameText = null!, m_noteText = null!, m_chipText = null!, m_keyText = null!;
    private readonly List<Image> m_diceIcons = [];

    private CombatantSkillInstance? m_skill;
    private Key m_key;
    private (bool Ready, int Cooldown)? m_shown;
    private Func<string?>? m_describe;

    public string Description => m_describe?.Invoke() ?? "";
    public bool IsHovered { get; private set; }

    /// <summary>Chosen by the player, or being played.</summary>
    public bool IsSelected => m_skill is not null
        && m_skill == (Chooser is { IsChoosing: true } input ? input.SelectedSkill : m_skill.Combat!.ExecutingCombatStep.SelectedSkill);

    private PlayerInputHandler? Chooser => m_skill?.Combatant.InputHandler as PlayerInputHandler;

    public void Initialize(CombatantSkillInstance skill, Key key)
    {
        Show(skill.Template.Appearance, () => skill.Template.Describe(skill.Combatant.GameSession, skill.SaveData?.Progress));
        (m_skill, m_key, m_keyText.Text) = (skill, key, $"{key - Key.D1 + 1}");
        int rest = skill.GetMaxCooldown();
        m_noteText.SetText(rest > 0 ? "BATTLE_SKILL_RESTS" : "BATTLE_SKILL_ALWAYS", MadlibBlock.With("AMT", rest));
        OnUpdate();
    }

    public void Initialize(TalentTemplate passive)
    {
        Show(passive.Appearance, () => passive.Appearance?.m_desc.Text);
        m_noteText.SetText("BATTLE_SKILL_BY_ITSELF");
        m_chipText.SetText("BATTLE_SKILL_PASSIVE");
        ShowAs(ready: false);
    }

    public void OnPointerEnter(PointerEvent e) => IsHovered = true;

    public void OnPointerExit(PointerEvent e) => IsHovered = false;

    protected override void OnUpdate()
    {
        if (m_skill is not { } skill)
            return;

        // While it is played it has already begun to rest, but still lies there as it was.
        bool selected = IsSelected;
        var state = (Ready: selected || skill.CanBeChosen, skill.CooldownRemaining);
        if (m_shown != state)
        {
            m_shown = state;
            m_chipText.SetText(
                skill.CanActivate ? "BATTLE_SKILL_DISABLED" : "BATTLE_TURNS", MadlibBlock.With("AMT", skill.CooldownRemaining));
            ShowAs(state.Ready);
        }

        m_button.IsInteractable = skill.CanBeChosen && Chooser is { IsChoosing: true };
        m_halo.IsActive = selected;
        float lift = selected ? LIFT : IsHovered && m_button.IsInteractable ? HOVER_LIFT : 0;
        m_card.Owner.Box!.AnchoredPosition =
            Vector2.Lerp(m_card.Owner.Box.AnchoredPosition, new(0, lift), Math.Min(1, Clock.Delta * LIFT_SPEED));
        if (Input.WentDown(m_key) && !skill.Combat!.Paused)
            m_button.Click();
    }

    private void Show(AppearanceComponent? appearance, Func<string?> describe)
    {
        (m_skill, m_shown, m_describe, IsHovered) = (null, null, describe, false);
        (m_halo.IsActive, m_button.IsInteractable, m_keyText.Text, m_card.Owner.Box!.AnchoredPosition) = (false, false, "", Vector2.Zero);
        m_icon.ApplySprite(appearance?.m_spriteTID ?? tid.NULL);
        m_nameText.SetText(appearance?.m_name);
    }

    private void ShowAs(bool ready)
    {
        m_card.Style = ready ? "sheet" : "panel";
        m_icon.Color = new(1, 1, 1, ready ? 1 : 0.45f);
        m_nameText.Color = Theme.Color(ready ? "ink" : "creamFaint");
        m_noteText.Color = m_keyText.Color = Theme.Color(ready ? "inkSoft" : "creamFaint");
        m_chip.IsActive = !ready;
        foreach (var (index, icon) in m_diceIcons.Index())
        {
            var die = ready ? m_skill?.Dice?.Dice.ElementAtOrDefault(index) : null;
            icon.Owner.IsActive = die is not null;
            icon.ApplySprite(die?.Template.m_appearance?.m_spriteTID ?? tid.NULL);
        }
    }

    private void OnClicked() => Chooser?.SelectSkill(m_skill!);
}
