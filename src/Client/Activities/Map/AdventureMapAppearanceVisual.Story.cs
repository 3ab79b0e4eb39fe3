namespace MORV.Client;

// The sequence after a board was completed: its star, the way to the next place, and how that one unfolds.
public sealed partial class AdventureMapAppearanceVisual
{
    private bool m_animationRunning;

    public bool IsAnimationRunning => m_animationRunning;

    /// <summary>Enters a board of the story. Does nothing for a journey, because the player decides when to start one.</summary>
    public static void OpenBoard(int boardTID)
    {
        if (boardTID != tid.NULL && Settings.GetMapModeForBoardTID(boardTID) == MapMode.Campaign)
            GameManager.Instance.SetNextPhase(new BoardGamePhase(new(boardTID)));
    }

    public IEnumerator PlayAnyAnimationSequences()
    {
        m_animationRunning = true;
        var completedTID = AdventureMapUI.AdventureMapCompletedBoardTID;

        // Ignore a star from another mode of the map, which has the same places.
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
        }

        // Clicks stay blocked until the map has closed and the board opens.
        if (Session.BoardSettings.IsCampaignBoard(AdventureMapUI.AdventureMapNewBoardTID))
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
