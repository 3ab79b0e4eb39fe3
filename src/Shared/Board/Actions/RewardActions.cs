namespace MORV.Shared;

/// <summary>The amounts queued under a reason fly from the token.</summary>
/// <param name="Offset">Of the first number that rises, from the token.</param>
public sealed record PresentCurrencyTravelAction(string TravelKey, bool WaitForTravelEffects, Vector2 Offset = default) : BoardAction;

/// <summary>What a treasure or the home tile gave flies from the token.</summary>
public sealed record SpawnTreasureCardCurrencyTravelsAction : BoardAction;

public sealed record PresentTreasureCardAction(InventoryModificationEventData Data) : BoardAction;

public sealed record PresentAdventureAction(AdventureCardTemplate Card) : BoardAction;

public sealed record PresentJournalCardAction(JournalCardTemplate Card) : BoardAction;

public sealed record PresentCasinoAction(CasinoCardTemplate Card) : BoardAction;

public sealed record PresentMerchantAction(MerchantCardTemplate Card) : BoardAction;

public sealed record PresentSkillCheckAction(BaseSkillCheckCardTemplate Card) : BoardAction;

public sealed record PresentDialogueAction(int DialogueTID) : BoardAction;

public sealed record PresentStashAction(StashMode Mode, bool SkipUI, bool WaitForTravelEffects) : BoardAction;

/// <summary>What the stash is opened for. None only fills its meter.</summary>
public enum StashMode { None, Landing, Collect, Roll }

/// <summary>Things in the stash were broken or, on the home tile, are mended.</summary>
public sealed record PresentGreedyGoblinAction(int DialogueTID = 0) : BoardAction;

/// <summary>A fight is offered. The turn waits until it is fought.</summary>
public sealed record SetPendingUIAction(int EncounterCardTID) : BoardAction;

public sealed record PresentCombatantResurrectAction : BoardAction;

/// <param name="Percent">Of full health, rounded.</param>
public sealed record ShowCampTileHealthGainAction(int Percent) : BoardAction;
