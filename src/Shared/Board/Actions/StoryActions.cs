namespace MORV.Shared;

/// <summary>The board is laid out, and an interrupted turn goes on.</summary>
public sealed record InitBoardLayoutAction(BoardGameInitInfo InitInfo) : BoardAction;

public sealed record SwitchBoardStoryStepIndexAction(int StoryStepIndex, IReadOnlyDictionary<int, DeckInitInfo> DeckInitInfo) : BoardAction;

/// <summary>A completed quest is shown with its rewards; a story quest is first concluded with the service.</summary>
public sealed record ConcludeBoardQuestAction(BoardQuestGoalInstance Quest, Action OnUIClosed) : BoardAction;

/// <summary>The board's story has ended.</summary>
public sealed record CampaignStoryCompleteAction : BoardAction;

public sealed record ApplyDynamicStatesToBoardStateManagerAction(IReadOnlyList<DynamicStateSaveData> States) : BoardAction;

/// <summary>All that a display-only state queued has been seen: the turn moves on, with success.</summary>
public sealed record UpdateTurnStateAction : BoardAction;

public sealed record ApplyTileChangesAction(TileChangeEventData Changes) : BoardAction;

/// <summary>The pass, or for None the landing, happens once more on the tier that it has brought about.</summary>
public sealed record PropagateEventToNewTierAction(TileInstance Tile, TileLocalDirection Direction) : BoardAction;

public sealed record PanCameraToBountyTileAction(int TileIndex) : BoardAction;

/// <summary>An activity has something to show.</summary>
public sealed record ShowActivityUIAction : BoardAction;
