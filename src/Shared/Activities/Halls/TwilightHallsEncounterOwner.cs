namespace MORV.Shared;

/// <summary>Owns the battles in the halls. They use the dungeons' current runes as of the start of the session, more of them at each level.</summary>
public sealed class TwilightHallsEncounterOwner : BoardEncounterOwner
{
    private readonly List<int> m_runes = [];

    public TwilightHallsEncounterOwner() : base(tid.NULL, null)
    {
    }

    public TwilightHallsEncounterOwner(GameSession session, int boardTID, int difficultyIndex)
        : base(boardTID, session.GetBoardState(boardTID)?.CurrentTurn?.ID)
    {
        var data = session.ActivitySaveData;
        var runeSetTID = data.TwilightHallsSessionActive
            ? session.GetDungeonRuneSetTID(data.TwilightHallsLastStartTime)
            : session.CurrentDungeonRuneSetTID;
        if (TwilightHallsActivityTemplate.GetTemplateForBoard(session, boardTID)?.GetDifficultyLevel(difficultyIndex) is { } level)
            session.Loader.LoadAsset<DungeonRuneSet>(runeSetTID)?.GetRunes(level.RuneCount, m_runes);
    }

    public IReadOnlyList<int> Runes => m_runes;

    public override IReadOnlyList<int> GetRunes(GameSession session) => m_runes;
}
