namespace MORV.Client;

/// <summary>A board of the story: how far it has come, and what its present step pays.</summary>
public sealed class AdventureMapNodeInspectorUI : MapNodeInspectorUI
{
    protected override void Refresh(MapNodePreview preview, Button start, MadlibBlock values, bool isUnlocked)
    {
        var (done, isComplete) = (Session.GetBoardState(Board.TID)?.m_storyStepIndex ?? 0, Session.HasCompletedBoard(Board.TID));
        values.AddArg("STEP", done + 1).AddArg("MAX", Board.StoryStepCount);
        preview.SetCaption(!isUnlocked ? "MAP_BOARD_FOLDED" : isComplete ? "MAP_BOARD_DONE" : "MAP_BOARD_STEP", values);
        if (!isUnlocked)
            return;

        preview.ShowSteps(done, Board.StoryStepCount);
        start.Owner.IsActive = !isComplete;
        if (isComplete)
            preview.ShowNote("check", "MAP_STORY_TOLD");
        else
            preview.ShowRewards("MAP_STEP_REWARDS", Board.GetStoryQuest(done, 0));
    }

    private void OnStartButtonClicked() => GameManager.Instance.SetNextPhase(new BoardGamePhase(new(Board.TID)));
}
