using Platform.Login;

namespace MORV.Tests;

/// <summary>A player at a board, for whom the test decides the results of throws.</summary>
public sealed class BoardPlayer
{
    private readonly GameRig m_rig;
    private readonly int m_boardTID;

    /// <summary>For a board that has already been set up.</summary>
    public BoardPlayer(GameRig rig, int boardTID)
    {
        m_rig = rig;
        m_boardTID = boardTID;
        Enter();
    }

    /// <param name="arrange">Changes the saved board before it is entered.</param>
    public BoardPlayer(GameRig rig, Action<GameBoardStateSaveData>? arrange = null, string board = "candle-row")
    {
        m_rig = rig;
        var boardTID = m_boardTID = TestContent.Id($"boards/{board}");
        rig.Arrange(call => call.Session.BoardSaveData.m_currentBoard = boardTID);
        PlayerDataManager.Instance.LoadNewBoard(boardTID, _ => { }, new SilentNetworkErrorHandler());
        rig.Arrange(call => arrange?.Invoke(call.Session.GetBoardState(boardTID)!));
        Enter();
    }

    public BoardGameInstance Game => m_rig.Session.BoardGame!;

    public BoardHUDUI HUD => BoardHUDUI.Current!;

    /// <summary>The tile on which the token is by the rules.</summary>
    public int Tile => Game.PlayerToken.CurrentTile!.TileIndex;

    /// <summary>Moves to the first tile of a kind, and waits for the screen that it opens.</summary>
    public static BoardPlayer Before<T>(GameRig rig, string board, string kind, int gold = 1) where T : class
    {
        var player = OnTheWayTo(kind, rig, board, gold);
        player.Await<T>();
        return player;
    }

    /// <summary>Throws the number that leads to the first tile of a kind, but doesn't wait for the token.</summary>
    public static BoardPlayer OnTheWayTo(string kind, GameRig rig, string board, int gold = 1)
    {
        var tiles = TestContent.Library.Get<BoardTemplate>($"boards/{board}").GetStoryStep(0)!.Tiles;
        var tile = tiles.FindIndex(id =>
            rig.Session.Loader.Require<TileTemplate>(id).DescriptorTIDs.Contains(TestContent.Id($"descriptors/tiles/{kind}")));
        rig.Arrange(call => call.Changes.Grant([new SKUAmount("ZL-MORV2-BASIC-2", gold)], "test"));
        var player = new BoardPlayer(rig, state => state.m_playerTileIndex = tile - 1, board);
        player.Throw(1);
        return player;
    }

    /// <summary>Fails unless the token is on screen where it is by the rules, and game and service are in step.</summary>
    public void AssertOn(int tile)
    {
        Assert.Equal(tile, Tile);
        Assert.Equal(tile, Game.SaveData.PlayerTileIndex);
        Assert.InRange(Vector3.Distance(Game.Visual!.Token!.Owner.Position,
            Game.Visual!.Of(Game.PlayerToken.CurrentTile)!.Owner.Position), 0, 0.45f);
        Assert.Null(Game.Visual!.Goal);
        m_rig.AssertInStep();
    }

    public void Enter() => m_rig.Enter(new BoardGamePhase(new(m_boardTID)));

    /// <summary>Fixes the next rolls of the service, one for each number.</summary>
    public static void Fix(GameRig rig, params int[] pips)
    {
        rig.Service.Arrange(LoginIDs.CID, call =>
        {
            foreach (var (index, shown) in pips.Index())
                call.Session.ForcedDieRollSaveData.SetForcedRoll($"{index}", [new() { m_faceIndex = shown - 1 }]);
        });
        DiceVisualizationManager.Instance.SetNextServiceForcedDiceRolls([.. pips.Select((_, index) => $"{index}")], clearOnUse: true);
    }

    public void Throw(int pips)
    {
        Continue();
        Fix(m_rig, pips);
        UiDriver.Click("BoardHUDUI/m_rollButton");
        m_rig.RunUntil(() => Game.Processor!.IsProcessing);
    }

    /// <summary>Plays from the start of the first board until the fight at its gate.</summary>
    public CombatInstance FightAtFirstGate()
    {
        Throw(6);
        Continue();
        UiDriver.Click("BoardHUDUI/m_rollButton");
        Await<CharacterSelectionUI>();
        UiDriver.Click("CharacterSelectionUI/m_fight");
        m_rig.RunUntil(() => GameManager.Instance is { CurrentGamePhase: CombatPhase, PhaseIsUpdating: true });
        return ((CombatPhase)GameManager.Instance.CurrentGamePhase!).Combat!;
    }

    /// <summary>Whether something waits for a key. A key that is pressed as soon as the board comes to rest would throw.</summary>
    private static bool IsAsked => UIManager.Instance.IsTableCovered || UIManager.Instance.IsOpen<TurnstileArrowsUI>()
        || UIManager.Instance.IsOpen<TeleportConfirmationUI>();

    /// <summary>Runs until that screen is open and accepts clicks. Everything that is shown before is skipped.</summary>
    public T Await<T>() where T : class
    {
        m_rig.RunUntil(() =>
        {
            if (DialogueManager.Instance.StepIndex >= 0)
                DialogueManager.Instance.OnDialogueWindowSkipButton();
            LeaveActivities();
            return UIManager.Instance.IsOpen<T>() && !UIManager.Instance.IsInTransition;
        }, 20, $"{typeof(T).Name} is open");
        m_rig.App.Run(0.1f);
        return UIManager.Instance.GetUI<T>()!;
    }

    /// <summary>Skips dialogues and takes the main way out of every screen, until the player can throw again.</summary>
    public void Continue()
    {
        for (var tries = 0; tries < 200 && !(HUD.CanRoll && !UIManager.Instance.IsInTransition && !UIManager.Instance.IsOpen<HowItWorksUI>()); tries++)
        {
            if (DialogueManager.Instance.StepIndex >= 0)
                DialogueManager.Instance.OnDialogueWindowSkipButton();
            else if (!HUD.CanRoll && IsAsked)
                PressToContinue();
            m_rig.App.Run(0.2f);
            LeaveActivities();
            if (UiDriver.Look().Exists(sight => sight.Is("m_choiceButtons")))
                UiDriver.Click("AdventureCardUI/m_choiceButtons");
        }

        Assert.True(HUD.CanRoll, $"the board is stuck in {Game.Processor!.CurrentStep}; the screen shows\n{string.Join('\n', UiDriver.Look())}");
        m_rig.App.Run(0.1f);
    }

    /// <summary>Presses a key. Only a merchant with wares, and a stash that offers another throw, need a click.</summary>
    public static void PressToContinue()
    {
        string[] ways = ["MerchantCardUI/m_back", "StashUI/m_back"];
        if (ways.FirstOrDefault(way => UiDriver.Look().Control(way) is not null) is { } way)
            UiDriver.Click(way);
        else
            UiDriver.Press(Key.Space);
    }

    /// <summary>Closes events, which may introduce and explain themselves between two turns.</summary>
    private static void LeaveActivities()
    {
        if (UIManager.Instance.IsInTransition)
            return;
        UIManager.CloseUI(UIManager.Instance.GetUI<HowItWorksUI>());
        UIManager.CloseUI(UIManager.Instance.GetUI<TieredSpenderUI>());
    }
}
