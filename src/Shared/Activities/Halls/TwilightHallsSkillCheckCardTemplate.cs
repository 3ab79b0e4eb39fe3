namespace MORV.Shared;

/// <summary>A skill check of the halls. It requires a hero of the party, and each hero can take only one per session.</summary>
[CreateETLObjectType("twilighthallsskillcheckcard")]
public sealed class TwilightHallsSkillCheckCardTemplate : BaseSkillCheckCardTemplate
{
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly int m_classTID;

    /// <summary>Counted from 0, like a hero's level.</summary>
    private readonly int m_level;

    private readonly int m_levelMod;

    // Bonuses for having the hero in the party. The screen shows the first with the card's class, the second with the hero.
    private readonly int m_hasHeroMod1;
    private readonly int m_hasHeroMod2;

    public int ClassTID => m_classTID;
    public int Level => m_level;
    public int LevelDisplay => m_level + 1;
    public int LevelMod => m_levelMod;
    public int HasHeroMod1 => m_hasHeroMod1;
    public int HasHeroMod2 => m_hasHeroMod2;

    public override IReadOnlyList<SkillCheckCondition?> GetConditions(CombatantSaveData hero, GameSession session)
    {
        var isInParty = GetParty(session).Contains(hero);
        return
        [
            new(m_classTID, SkillCheckCondition.Measure.Level, m_level, m_levelMod, isInParty && hero.Progress.m_level >= m_level),
            ForBeingThere(m_classTID, m_hasHeroMod1),
            ForBeingThere(hero.CombatantTID, m_hasHeroMod2),
        ];

        SkillCheckCondition? ForBeingThere(int subjectTID, int modifier) =>
            modifier == 0 ? null : new(subjectTID, SkillCheckCondition.Measure.None, 0, modifier, isInParty);
    }

    /// <summary>Whether the check is meant for this hero: one who hasn't taken any yet, and of the card's class if such a hero is left.</summary>
    public override bool IsAskedFor(CombatantSaveData hero, GameSession session)
    {
        var left = GetParty(session).FindAll(other => !session.ActivitySaveData.HeroAlreadyUsedInTwilightHallsSkillCheck(other.CombatantTID));
        return left.Contains(hero) && (IsOfClass(hero) || !left.Exists(IsOfClass));

        bool IsOfClass(CombatantSaveData other) => other.GetTemplate(session.Loader)?.DescriptorTIDs.Contains(m_classTID) == true;
    }

    public override BoardAction CreateAction(EventParticipant participant) => new PresentTwilightHallsSkillCheckAction(this);

    /// <summary>The card can be drawn only in the halls, and only while there is a recommended hero of its class who hasn't taken a check.</summary>
    public override bool IsValidPull(EventParticipant participant) =>
        participant.Session is { } session && participant.GetDataByType<BoardInstanceEventData>() is { } board
            && session.ActivityState.GetActivity<TwilightHallsActivityTemplate>()?.Template is TwilightHallsActivityTemplate halls
            && halls.IsTwilightHallsBoard(board.CurrentBoardInstance.BoardTemplateTID)
            && IsValidForTwilightHallsSession(session, lastSelectedNotUsedYet: false);

    /// <param name="lastSelectedNotUsedYet">Whether the hero who was chosen last still counts, because they are only about to take the check.</param>
    public bool IsValidForTwilightHallsSession(GameSession session, bool lastSelectedNotUsedYet)
    {
        var data = session.ActivitySaveData;
        return data.TwilightHallsHeroes.Any(hero =>
            session.Loader.LoadAsset<CombatantTemplate>(hero)?.DescriptorTIDs.Contains(m_classTID) == true
            && (!data.HeroAlreadyUsedInTwilightHallsSkillCheck(hero)
                || (lastSelectedNotUsedYet && hero == data.LastHeroSelectedForTwilightHallsSkillCheck)));
    }

    private static List<CombatantSaveData> GetParty(GameSession session) =>
        [.. session.GetTeamByType(session.CurrentGameModeTID)?.Select(session.GetCombatantSaveData).OfType<CombatantSaveData>() ?? []];
}
