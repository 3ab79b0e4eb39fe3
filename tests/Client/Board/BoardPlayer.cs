using Platform.Login;

namespace MORV.Tests;

/// <summary>A player at a board, whose throws come out as the test wants them.</summary>
public sealed class BoardPlayer
{
    private readonly GameRig m_rig;
    private readonly int m_boardTID;

    /// <summary>For a board that the player has been given already.</summary>
    public BoardPlayer(GameRig rig, int boardTID)
    {
        (m_rig, m_boardTID) = (rig, boardTID);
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

    /// <summary>Where the rules have the token.</summary>
    public int Tile => Game.PlayerToken.CurrentTile!.TileIndex;

    /// <summary>Steps onto the first tile of a kind, and waits for the screen that it opens.</summary>
    public static BoardPlayer Before<T>(GameRig rig, string board, string kind, int gold = 1) where T : class
    {
        var player = OnTheWayTo(kind, rig, board, gold);
        player.Await<T>();
        return player;
    }

    /// <summary>Has thrown what leads onto the first tile of a kind.</summary>
    public static BoardPlayer OnTheWayTo(string kind, GameRig rig, string board, int gold = 1)
    {
        var tiles = TestContent.Library.Get<BoardTemplate>($"boards/{board}").GetStoryStep(0)!.m_tiles;
        var tile = tiles.FindIndex(id =>
            rig.Session.Loader.Require<TileTemplate>(id).m_descriptorTIDs.Contains(TestContent.Id($"descriptors/tiles/{kind}")));
        rig.Arrange(call => call.Changes.Grant([new SKUAmount("ZL-MORV2-BASIC-2", gold)], "test"));
        var player = new BoardPlayer(rig, state => state.m_playerTileIndex = tile - 1, board);
        player.Throw(1);
        return player;
    }

    /// <summary>The token stands where the rules have it, and the game holds what the service holds.</summary>
    public void AssertOn(int tile)
    {
        Assert.Equal(tile, Tile);
        Assert.Equal(tile, Game.SaveData.m_playerTileIndex);
        Assert.InRange(Vector3.Distance(Game.Visual!.Token!.Owner.Position,
            Game.Visual!.Of(Game.PlayerToken.CurrentTile)!.Owner.Position), 0, 0.45f);
        Assert.Null(Game.Visual!.Goal);
        m_rig.AssertInStep();
    }

    public void Enter() => m_rig.Enter(new BoardGamePhase(new(m_boardTID)));

    /// <summary>Decides the next rolls of the service, one for each number.</summary>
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
        Hand.Click("BoardHUDUI/m_rollButton");
        m_rig.RunUntil(() => Game.Processor!.IsProcessing);
    }

    /// <summary>From the start of the first board into the fight at its gate.</summary>
    public CombatInstance FightAtFirstGate()
    {
        Throw(6);
        Continue();
        Hand.Click("BoardHUDUI/m_rollButton");
        Await<CharacterSelectionUI>();
        Hand.Click("CharacterSelectionUI/m_fight");
        m_rig.RunUntil(() => GameManager.Instance is { CurrentGamePhase: CombatPhase, PhaseIsUpdating: true });
        return ((CombatPhase)GameManager.Instance.CurrentGamePhase!).Combat!;
    }

    /// <summary>Anything else needs no key. One that is pressed just as the board comes to rest would throw.</summary>
    private static bool IsAsked => UIManager.Instance.IsTableCovered || UIManager.Instance.IsOpen<TurnstileArrowsUI>()
        || UIManager.Instance.IsOpen<TeleportConfirmationUI>();

    /// <summary>Runs until that screen is open and takes clicks. What is told before is skipped.</summary>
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

    /// <summary>Skips what is told, and takes the main way out of every screen, until the throw button is the player's again.</summary>
    public void Continue()
    {
        for (var tries = 0; tries < 200 && !(HUD.CanRoll && !UIManager.Instance.IsInTransition && !UIManager.Instance.IsOpen<HowItWorksUI>()); tries++)
        {
            if (DialogueManager.Instance.StepIndex >= 0)
                DialogueManager.Instance.OnDialogueWindowSkipButton();
            else if (!HUD.CanRoll && IsAsked)
                GetOn();
            m_rig.App.Run(0.2f);
            LeaveActivities();
            if (Hand.Look().Exists(sight => sight.Is("m_choiceButtons")))
                Hand.Click("AdventureCardUI/m_choiceButtons");
        }

        Assert.True(HUD.CanRoll, $"the board hangs in {Game.Processor!.CurrentStep}, before\n{string.Join('\n', Hand.Look())}");
        m_rig.App.Run(0.1f);
    }

    /// <summary>By a key; a stall with wares, and a drawer with another throw to buy, are left only by a click.</summary>
    public static void GetOn()
    {
        string[] ways = ["MerchantCardUI/m_back", "StashUI/m_back"];
        if (ways.FirstOrDefault(way => Hand.Look().Control(way) is not null) is { } way)
            Hand.Click(way);
        else
            Hand.Press(Key.Space);
    }

    /// <summary>An event may show and explain itself between two turns.</summary>
    private static void LeaveActivities()
    {
        if (UIManager.Instance.IsInTransition)
            return;
        UIManager.CloseUI(UIManager.Instance.GetUI<HowItWorksUI>());
        UIManager.CloseUI(UIManager.Instance.GetUI<TieredSpenderUI>());
    }
}
