namespace MORV.Client;

// After a board was completed: its star, the way to the next place, and how that opens.
public sealed partial class AdventureMapAppearanceVisual
{
    private bool m_animationRunning;

    public bool IsAnimationRunning => m_animationRunning;

    /// <summary>A board of the story is entered at once. A journey is the player's to choose.</summary>
    public static void OpenBoard(int boardTID)
    {
        if (boardTID != tid.NULL && Settings.GetMapModeForBoardTID(boardTID) == MapMode.Campaign)
            GameManager.Instance.SetNextPhase(new BoardGamePhase(new(boardTID)));
    }

    private IEnumerator PlayAnyAnimationSequences()
    {
        m_animationRunning = true;
        var completedTID = AdventureMapUI.AdventureMapCompletedBoardTID;

        // The same place of another map has nothing new to show.
        var completed = Settings.GetMapModeForBoardTID(completedTID) == m_mapMode ? GetToken(completedTID) : null;
        var unlocked = GetToken(AdventureMapUI.AdventureMapNewBoardTID);
        if (completed is not null || unlocked is not null)
        {
            AdventureMapUI.SetOverlay(true);
            yield return Wait.Frame;
            yield return LoadingScreen.WaitForClose();
            yield return Wait.Seconds(Settings.TimeBeforeStartingAnimation);
        }

        if (completed?.NodeUI is { } star)
        {
            yield return star.NewStarsAnimationCR();
            yield return Wait.Seconds(Settings.PauseAfterStarTravel);

            // The next journey may have been open before.
            if (unlocked is null)
                FindCurrentToken()?.OpenInspector();
        }

        if (unlocked?.NodeUI is { } place)
        {
            if (completed is not null)
            {
                completed.RevealPath();
                MoveCameraTo(unlocked);
                while (m_camera.IsScrollingToTarget)
                    yield return Wait.Frame;
                yield return Wait.Seconds(Settings.PauseAfterCameraTravel);
            }

            yield return place.UnlockAnimationCR();
            StandPlayerOnCurrentToken();
            if (!AdventureMapUI.IsStoryGoingOn)
                unlocked.OpenInspector();
            yield return Wait.Seconds(Settings.PauseAfterCameraTravel);
        }

        // The cover stays until the map has made way for the board.
        if (AdventureMapUI.IsStoryGoingOn)
        {
            OpenBoard(AdventureMapUI.AdventureMapNewBoardTID);
            AdventureMapUI.ForgetCompletedBoard();
            yield break;
        }

        var isLeaving = AdventureMapUI.Current is { IsLeaving: true };
        AdventureMapUI.SetOverlay(false);
        if (!isLeaving)
            AdventureMapUI.Current?.CheckForTutorials();
        AdventureMapUI.ForgetCompletedBoard();
        m_animationRunning = false;
        if (isLeaving)
            HomePhase.GoToDestination(HomePhase.Destination.None);
    }
}
