namespace MORV.Client;

/// <summary>Something that only one boss does, with its icon and description.</summary>
/// <param name="FirstUse">The battle's turn in which it was first used, or null.</param>
/// <param name="IsOver">Whether it only happens once in a battle, and has already happened.</param>
internal sealed record Trick(AppearanceComponent? Appearance, Func<string?> Words, int? FirstUse, bool IsOver)
{
    /// <summary>Returns a boss's tricks: its passive skills after the first, which its whole kind has. If there are none, its last skill.</summary>
    public static List<Trick> Of(CombatantInstance boss)
    {
        var passives = boss.Skills!.PassiveTalents.Where(talent => talent.m_showInUI).Skip(1)
            .Select(shown => boss.PassiveTalents.Find(talent => talent.Template.TID == shown.m_talentTID)).OfType<TalentInstance>()
            .Select(talent => new Trick(
                talent.Template.Appearance, () => talent.Template.Appearance?.Desc.Text, talent.FirstUse, HasPassed(talent))).ToList();
        return passives is [] && boss.ActivatableSkills is [.., var last]
            ? [new(last.Template.Appearance, () => Tell(last, boss.GameSession), null, IsOver: false)]
            : passives;
    }

    /// <summary>Returns whether a trick is over. Those that begin with a wave never are: the Paperweight's snow stops again and again.</summary>
    private static bool HasPassed(TalentInstance talent) => talent is
    {
        HasLimitedUses: true, CombatUsageLeft: < 1, Template.m_talentBehavior: not TriggeredActionTalentComponent { Triggers: WaveStartedTrigger },
    };

    /// <summary>Describes a skill as a trick. Bosses begin with its cooldown, and then use it whenever they can.</summary>
    private static string Tell(SkillInstance skill, GameSession session) => new LocalizationText("BATTLE_TRICK_SKILL").GetStringWithFormat(
        MadlibBlock.With("AMT", skill.GetMaxCooldown() + 1).AddWords("DESC", () => skill.Template.Describe(session, skill.SaveData?.Progress)));
}
