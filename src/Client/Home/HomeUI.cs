namespace MORV.Client;

/// <summary>The hub: the team on the table, what the story asks for next, and the way onto the board.</summary>
public sealed class HomeUI : Component
{
    private const int MOST_HEROES = 5;

    private readonly SceneObject m_questAnchor = null!;
    private readonly Label m_questName = null!;
    private readonly Label m_questStory = null!;
    private readonly Label m_questTask = null!;
    private readonly Label m_boardStep = null!;
    private readonly Label m_boardName = null!;
    private readonly Meter m_boardProgress = null!;
    private readonly Label m_stepsDone = null!;

    public static HomeUI? OpenUI()
    {
        var screen = UIManager.OpenTracked<HomeUI>(MORVUISettings.Instance.m_homeUITID);
        screen?.ShowTeam();
        screen?.ShowBoard(GameManager.Session);
        return screen;
    }

    protected override void OnActivated()
    {
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.m_homePhaseResourcesState);
        DeviceBackHelper.AddBackEvent(this, OnBackPressed);
        Listen(Session, nameof(Session.OnCombatantCacheUpdated), ShowTeam);
        AudioManager.StartMusic("hub");
    }

    protected override void OnDeactivated()
    {
        ResourcesUI.PopResourcesState(this);
        DeviceBackHelper.RemoveBackEvent(this);
    }

    /// <summary>Those who fought last come first.</summary>
    private void ShowTeam()
    {
        var session = GameManager.Session;
        var portraits = session.BoardTeam.Select(session.GetCombatantSaveData).OfType<CombatantSaveData>()
            .Union(session.Combatants.Where(hero => hero.m_unlocked && !hero.IsMercenary))
            .Take(MOST_HEROES)
            .Select(hero => hero.GetTemplate(session.Loader)!.GetAvatarSpriteTID());
        Owner.Get<ScreenSet>()?.Set?.Get<TeamStand>()?.Show(portraits);
    }

    private void ShowBoard(GameSession session)
    {
        var board = session.Loader.Require<BoardTemplate>(session.CurrentCampaignBoard);
        var done = Math.Min(session.GetBoardState(board.TID)?.m_storyStepIndex ?? 0, board.StoryStepCount);
        var quest = board.GetStoryQuest(done, 0);
        var values = MadlibBlock.With("BOARD", session.BoardSettings.m_campaignBoardTIDs.IndexOf(board.TID) + 1)
            .AddArg("STEP", done + 1).AddArg("CUR", done).AddArg("MAX", board.StoryStepCount);

        m_boardName.SetText(board.m_appearance?.Name);
        m_boardStep.SetText(quest is null ? "HOME_BOARD_UNFOLDED" : "HOME_BOARD_STEP", values);
        m_stepsDone.SetText("HOME_STEPS_DONE", values);
        m_boardProgress.SetMeter(done, board.StoryStepCount);
        m_questAnchor.IsActive = quest is not null;
        m_questName.SetText(quest?.Title);
        m_questStory.SetText(quest?.m_acceptDescription);
        m_questTask.SetText(quest?.Description);
    }

    private static bool OnBackPressed()
    {
        MessageBox.Custom(Session.LocSettings.m_exitPrompt, new ButtonConfig("UI_LEAVE", App.Current.Quit), new ButtonConfig("UI_STAY"));
        return true;
    }

    private void OnLibraryClicked() => CharacterLibraryUI.OpenUI();

    private void OnBagClicked() => BagUI.OpenUI();

    private void OnFriendsClicked() => FriendsUI.OpenUI();

    private void OnSummoningClicked() => SummoningUI.OpenUI(Portals.Open.FirstOrDefault(portal => portal.LettersHeld() > 0)?.TID ?? 0);

    private void OnPlayClicked() =>
        GameManager.Instance.SetNextPhase(new BoardGamePhase(new(GameManager.Session.CurrentCampaignBoard)));
}
