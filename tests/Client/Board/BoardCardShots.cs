namespace MORV.Tests;

internal sealed class BoardDrawerInfoShot : IShot
{
    public void Show(GameRig game)
    {
        new BoardPlayer(game).Continue();
        UiDriver.Click("BoardHUDUI/m_stashButton");
        game.App.Run(1);
    }
}

internal sealed class BoardThiefShot : IShot
{
    public void Show(GameRig game)
    {
        var player = new BoardPlayer(game, board => board.m_sabotagedForgeIndexes.AddRange([1, 4]));
        player.Continue();
        ForgeSabotagedUI.OpenUI(player.Game, isRepaired: false, null);
        game.App.Run(1);
    }
}

internal sealed class BoardTrialWonShot : IShot
{
    public void Show(GameRig game) => Throw(game, 6);

    public static void Throw(GameRig game, int pips)
    {
        BoardPlayer.Before<SkillCheckUI>(game, "standing-water", "trial");
        BoardPlayer.Fix(game, pips);
        UiDriver.Click("SkillCheckUI/m_rollButton");
        game.App.Run(4);
    }
}

internal sealed class BoardTrialLostShot : IShot
{
    public void Show(GameRig game) => BoardTrialWonShot.Throw(game, 1);
}

internal sealed class BoardTrialHowShot : IShot
{
    public void Show(GameRig game)
    {
        BoardPlayer.Before<SkillCheckUI>(game, "standing-water", "trial");
        UiDriver.Click("SkillCheckUI/info");
        game.App.Run(1);
    }
}

internal sealed class BoardMeetingAnsweredShot : IShot
{
    public void Show(GameRig game)
    {
        new BoardMeetingShot().Show(game);
        Scene.All<AdventureCardUI>()[0].Owner.All<Button>()[2].Click();
        game.RunUntil(() => DialogueManager.Instance.DialogueRunning);
        DialogueManager.Instance.OnDialogueWindowSkipButton();
        game.RunUntil(() => !DialogueManager.Instance.DialogueRunning);
        game.App.Run(1);
    }
}

internal sealed class BoardMeetingUnrewardedShot : IShot
{
    public void Show(GameRig game)
    {
        new BoardMeetingShot().Show(game);
        Scene.All<AdventureCardUI>()[0].Owner.All<Button>()[1].Click();
        game.App.Run(1);
    }
}

/// <summary>The token walks for the first time. The name of the gate ahead is shown beside the quest panel.</summary>
internal sealed class BoardFirstThrowShot : IShot
{
    public void Show(GameRig game)
    {
        var player = new BoardPlayer(game);
        player.Throw(6);
        game.RunUntil(() => player.Game.Visual!.Token!.IsMoving);
        game.App.Run(0.3f);
    }
}

internal sealed class BoardWagerLostShot : IShot
{
    public void Show(GameRig game)
    {
        BoardPlayer.Before<CasinoCardUI>(game, "the-post-road", "wager", gold: 5000);
        BoardPlayer.Fix(game, 6, 2);
        UiDriver.Click("CasinoCardUI/m_antePuchaseButton");
        game.Settle();
        game.App.Run(1);
        UiDriver.Click("CasinoCardUI/m_diceButton");
        game.App.Run(4);
    }
}

internal sealed class BoardCampaignCompleteShot : IShot
{
    public void Show(GameRig game)
    {
        var steps = game.Session.Loader.Require<BoardTemplate>(TestContent.Id("boards/the-last-drawer")).StoryStepCount;
        new BoardPlayer(game, board => board.m_storyStepIndex = steps, "the-last-drawer").Await<CampaignCompleteUI>();
        game.App.Run(3);
    }
}

internal sealed class BoardJourneyCompleteShot : IShot
{
    public void Show(GameRig game)
    {
        var player = new BoardPlayer(game, board: "low-tide");
        player.Continue();
        BoardCompleteUI.OpenUI(MORVUISettings.Instance.JourneyCompleteUITID, player.Game, () => { });
        game.App.Run(3);
    }
}
