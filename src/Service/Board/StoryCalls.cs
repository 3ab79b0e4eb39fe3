using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Advances a board's story, and lets players enter journeys, restart them and sweep them.</summary>
[Api(BOARD_SERVICE)]
internal sealed class StoryCalls(Call call)
{
    private GameSession Session => call.Session;

    public SetLastAcceptedStoryGoalIndexResponseMessage SetLastAcceptedStoryGoalIndex(SetLastAcceptedStoryGoalIndexRequestMessage asked)
    {
        var state = Session.GetBoardState(asked.BoardTID) ?? throw new Refusal(NoBoard);
        Refusal.Unless(Session.Loader.LoadAsset<BoardTemplate>(asked.BoardTID)?.GetStoryStep(asked.Index) is not null, InvalidStoryStep);
        state.m_lastAcceptedStoryGoalIndex = asked.Index;
        return new();
    }

    public ConcludeStoryQuestResponseMessage ConcludeStoryQuest(ConcludeStoryQuestRequestMessage asked)
    {
        var visit = BoardVisit.OpenBetweenTurns(call, asked.BoardTID);
        var state = visit.State;
        var template = visit.Board.Template;
        Refusal.Unless(asked.StoryStepIndex == state.StoryStepIndex && !state.IsStoryComplete(Session.Loader), InvalidStoryStep);
        var goal = visit.Board.Quests.OfType<BoardStoryQuestGoalInstance>().FirstOrDefault(goal => goal.QuestIndex == asked.QuestIndex);
        Refusal.Unless(goal is not null, InvalidGoal);
        Refusal.Unless(goal.RewardsCollectable, BoardCompleteForbidden);

        visit.Collect(goal);
        var events = call.Changes.Events;
        var isFirstTime = !Session.WasStoryEverCompletedForBoard(asked.BoardTID);
        events.PostEvent(new StoryBeatCompletedEventData(asked.BoardTID, state.StoryStepIndex));
        var next = ((BoardStoryQuest)goal.Quest).GetNextStoryStep(state.StoryStepIndex);
        events.PostEvent(new StoryStepEventData(next));
        if (template.GetStoryStep(next) is not null)
            SwitchStep(visit, next);
        else if (Session.IsBountyMode)
            BountyCalls.Complete(visit);
        else if (Session.IsTowerMode)
            TowerCalls.CompleteFloor(visit);

        var answer = new ConcludeStoryQuestResponseMessage { NewStoryStepIndex = next, TileBehaviorData = state.m_tileEventBehaviorData };
        Session.ApplyConcludedStoryQuest(state, answer);
        if (isFirstTime && Session.WasStoryEverCompletedForBoard(asked.BoardTID) && Session.AdventureMapSettings.IsMapBoard(Session, asked.BoardTID))
            events.PostEvent(new JourneyCompleteEventData(Session.AdventureMapSettings.GetMapModeForBoardTID(asked.BoardTID)));
        return visit.Leave(answer);
    }

    public EnterBoardResponseMessage EnterBoardJourney(EnterBoardRequestMessage asked)
    {
        RequireJourney(asked.BoardTID);
        Session.BoardSaveData.m_currentJourneyBoard = asked.BoardTID;
        return new();
    }

    public ResetBoardJourneyResponseMessage ResetBoardJourney(ResetBoardJourneyRequestMessage asked)
    {
        var boardTIDs = asked.BoardTIDs?.Distinct().ToList() ?? throw new Refusal(InvalidRequest);
        boardTIDs.ForEach(RequireJourney);
        var states = boardTIDs.ConvertAll(boardTID => BoardSetUp.LayOut(call.Changes, boardTID));
        return new() { NewBoardStates = states };
    }

    public PerformRelicSweepResponseMessage PerformRelicSweep(PerformRelicSweepRequestMessage asked)
    {
        RequireJourney(asked.BoardTID);
        var template = Session.Loader.Require<BoardTemplate>(asked.BoardTID);
        Refusal.Unless(template.SweepCost is not null, AutoWinForbidden);
        Refusal.Unless(Session.WasAdventurePreviouslyCompleted(asked.BoardTID), BoardNeverCompleted);
        Refusal.IfError(call.Changes.Charge([template.SweepCost], AccountingHelpers.RELIC_SWEEP));
        call.Changes.Grant(template.SweepRewards, AccountingHelpers.RELIC_SWEEP);
        return new();
    }

    // Tiles that stay the same keep their state, such as an open blockade. Tiles that change start over.
    private static void SwitchStep(BoardVisit visit, int index)
    {
        var before = visit.Board.CurrentStoryStep!;
        var after = visit.Board.Template.GetStoryStep(index)!;
        visit.State.m_tileEventBehaviorData.RemoveAll(record =>
            before.Tiles.ElementAtOrDefault(record.TileIndex) != after.Tiles.ElementAtOrDefault(record.TileIndex));
        visit.Board.InitLayout(index, visit.State.GetDeckInitInfo(), initTiles: true);
        visit.BeginQuests();
    }

    private void RequireJourney(int boardTID)
    {
        Refusal.Unless(Session.AdventureMapSettings.IsJourneyBoard(boardTID), InvalidBoard);
        BoardAccess.Check(Session, boardTID);
    }
}
