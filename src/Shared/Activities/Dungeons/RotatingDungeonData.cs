namespace MORV.Shared;

/// <summary>Dungeons whose battles have runes, which change every week.</summary>
public sealed class RotatingDungeonData : DungeonTypeData
{
    /// <summary>For each rune of a set, the difficulty index from which it is used.</summary>
    public List<int> m_runeIncrementDifficulies = [];

    public override string Name => "Rotating Dungeon";

    public override int GetUnlockRequirementsTID(GameSession session) => session.DungeonSettings.RotatingDungeonUnlockRequirementListTID;

    public override LocalizationText GetThisDungeonLockedText(LocSettings texts) => texts.ThisRotatingDungeonLockedText;

    public override LocalizationText GetDungeonTypeLockedText(LocSettings texts) => texts.RotatingDungeonModeLockedText;

    public override DungeonEncounterOwner CreateEncounterOwner(GameSession session, DungeonTemplate template, int difficultyIndex) =>
        new RotatingDungeonEncounterOwner(
            template.TID, difficultyIndex, GetRunes(session, session.CurrentDungeonRuneSetTID, difficultyIndex));

    public override int GetAddedDailyAttempts(GameSession session, DungeonTemplate template, VipProgressionCost? preview = null) =>
        ((preview ?? session.VipPerks)?.GetDungeonExtraAttemptsForGroupID(template.GroupID) ?? 0)
            + SumExtraAttempts<ExtraDungeonAttemptsActivityTemplate>(session, activity => activity.GetExtraAttemptsForGroupID(template.GroupID));

    public override bool IsExtraAttemptEventOccurring(GameSession session) =>
        DoActivityTemplatesExist<ExtraDungeonAttemptsActivityTemplate>(session);

    /// <summary>Returns how many runes the battle of a difficulty level has.</summary>
    public int GetRuneCountForDifficulty(int difficultyIndex) =>
        difficultyIndex < 0 ? 0 : m_runeIncrementDifficulies.Count(from => from <= difficultyIndex);

    /// <summary>Whether a rune is used at a difficulty level. Runes beyond the end of the list above are shown as active at every level.</summary>
    public bool IsRuneActiveForDifficulty(DungeonRuneSet? runeSet, int runeTID, int difficultyIndex)
    {
        var place = tid.IsNull(runeTID) ? -1 : runeSet?.GetRuneIndex(runeTID) ?? -1;
        return difficultyIndex >= 0 && place >= 0
            && (place >= m_runeIncrementDifficulies.Count || difficultyIndex >= m_runeIncrementDifficulies[place]);
    }

    /// <summary>Returns the runes of a set that a difficulty level uses.</summary>
    public List<int> GetRunes(GameSession session, int runeSetTID, int difficultyIndex)
    {
        List<int> runes = [];
        session.Loader.LoadAsset<DungeonRuneSet>(runeSetTID)?.GetRunes(GetRuneCountForDifficulty(difficultyIndex), runes);
        return runes;
    }
}
