namespace MORV.Client;

/// <summary>What a boss does that no other foe does, in the words of its own page.</summary>
/// <param name="FirstUse">The battle's turn in which it first showed; null: it hasn't yet.</param>
/// <param name="IsOver">It comes once a battle, and has come.</param>
internal sealed record Trick(AppearanceComponent? Appearance, Func<string?> Words, int? FirstUse, bool IsOver)
{
    /// <summary>After the passive of its kind come its own. Who has none is known by the last skill.</summary>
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

    /// <summary>What is done when the wave comes only opens the trick: the Paperweight's snow stops again and again.</summary>
    private static bool HasPassed(TalentInstance talent) => talent is
    {
        HasLimitedUses: true, CombatUsageLeft: < 1, Template.m_talentBehavior: not TriggeredActionTalentComponent { m_trigger: WaveStartedTrigger },
    };

    /// <summary>A boss rests its last skill first, and then uses it whenever it can.</summary>
    private static string Tell(SkillInstance skill, GameSession session) => new LocalizationText("BATTLE_TRICK_SKILL").GetStringWithFormat(
        MadlibBlock.With("AMT", skill.GetMaxCooldown() + 1).AddWords("DESC", () => skill.Template.Describe(session, skill.SaveData?.Progress)));
}
