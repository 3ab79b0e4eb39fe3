namespace MORV.Client;

/// <summary>The card of a <see cref="SkillTooltipEmitter"/>. It also shows the skill's dice, and how many turns the skill rests.</summary>
public sealed class SkillTooltipVisual : TooltipVisual
{
    [FromLayout] private readonly List<Image> m_diceIcons = [];
    [FromLayout] private readonly Label m_cooldownText = null!;

    /// <summary>Hidden for passive skills, which have neither dice nor a cooldown.</summary>
    [FromLayout] private readonly SceneObject m_use = null!;

    public override void Refresh(AppearanceComponent? appearance)
    {
        base.Refresh(appearance);
        var skill = (Emitter as SkillTooltipEmitter)?.Skill;
        m_use.IsActive = skill is not null;
        m_diceIcons.ShowDiceOf(skill);
        if (skill is not null)
            m_cooldownText.ShowCooldown(skill.Template, skill.SaveData?.Progress);
    }
}
