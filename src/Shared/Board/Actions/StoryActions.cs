namespace MORV.Shared;

/// <summary>Lays out the board, and continues an interrupted turn.</summary>
public sealed record InitBoardLayoutAction(BoardGameInitInfo InitInfo) : BoardAction;

public sealed record SwitchBoardStoryStepIndexAction(int StoryStepIndex, IReadOnlyDictionary<int, DeckInitInfo> DeckInitInfo) : BoardAction;

/// <summary>Shows a completed quest with its rewards. A story quest is first concluded by the service.</summary>
public sealed record ConcludeBoardQuestAction(BoardQuestGoalInstance Quest, Action OnUIClosed) : BoardAction;

/// <summary>Shows that the board's story is complete.</summary>
public sealed record CampaignStoryCompleteAction : BoardAction;

public sealed record ApplyDynamicStatesToBoardStateManagerAction(IReadOnlyList<DynamicStateSaveData> States) : BoardAction;

/// <summary>Completes a display-only state successfully once everything it has queued was shown, so that the turn continues.</summary>
public sealed record UpdateTurnStateAction : BoardAction;

public sealed record ApplyTileChangesAction(TileChangeEventData Changes) : BoardAction;

/// <summary>Repeats the pass on a tile that has just reached a new tier, or the landing if the direction is None.</summary>
public sealed record PropagateEventToNewTierAction(TileInstance Tile, TileLocalDirection Direction) : BoardAction;

public sealed record PanCameraToBountyTileAction(int TileIndex) : BoardAction;

/// <summary>Opens the screen of an activity that has something to show.</summary>
public sealed record ShowActivityUIAction : BoardAction;
