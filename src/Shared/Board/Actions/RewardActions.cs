namespace MORV.Shared;

/// <summary>Shows the amounts that are queued for a reason flying away from the token.</summary>
/// <param name="Offset">The position of the first rising number, relative to the token. Null for the usual distance between two numbers.</param>
public sealed record PresentCurrencyTravelAction(string TravelKey, bool WaitForTravelEffects, Vector2? Offset = null) : BoardAction;

/// <summary>Shows the currencies from a treasure card or the home tile flying away from the token.</summary>
public sealed record SpawnTreasureCardCurrencyTravelsAction : BoardAction;

public sealed record PresentTreasureCardAction(InventoryModificationEventData Data) : BoardAction;

public sealed record PresentAdventureAction(AdventureCardTemplate Card) : BoardAction;

public sealed record PresentJournalCardAction(JournalCardTemplate Card) : BoardAction;

public sealed record PresentCasinoAction(CasinoCardTemplate Card) : BoardAction;

public sealed record PresentMerchantAction(MerchantCardTemplate Card) : BoardAction;

public sealed record PresentSkillCheckAction(BaseSkillCheckCardTemplate Card) : BoardAction;

public sealed record PresentDialogueAction(int DialogueTID) : BoardAction;

public sealed record PresentStashAction(StashMode Mode, bool SkipUI, bool WaitForTravelEffects) : BoardAction;

/// <summary>Why the stash is opened. None only fills its meter.</summary>
public enum StashMode { None, Landing, Collect, Roll }

/// <summary>Shows that things in the stash were broken or, on the home tile, repaired.</summary>
public sealed record PresentGreedyGoblinAction(int DialogueTID = 0) : BoardAction;

/// <summary>Offers the player a battle. The turn waits until it has been fought.</summary>
public sealed record SetPendingUIAction(int EncounterCardTID) : BoardAction;

public sealed record PresentCombatantResurrectAction : BoardAction;

/// <param name="Percent">The share of full health, rounded.</param>
public sealed record ShowCampTileHealthGainAction(int Percent) : BoardAction;
