namespace MORV.Shared;

// The service's changes to boards and inventory cards.
public sealed partial class PlayerChanges
{
    /// <summary>The board changes in the answer. Setting them here doesn't apply them: each board call applies its own part.</summary>
    public BoardModifications BoardMods => Answer.BoardMods ??= new();

    private CardModifications CardMods => (Answer.ItemsMods ??= new()).CardMods ??= new();

    /// <summary>Adds the tower's state to the answer. Changes that are made to it later in the call are included.</summary>
    public TowerStateSaveData ChangeTower() => BoardMods.TowerState = Session.BoardSaveData.TowerState;

    /// <summary>Adds the bounty board's state to the answer. Changes that are made to it later in the call are included.</summary>
    public BountyBoardSaveData ChangeBounties() => BoardMods.BountyState = Session.BoardSaveData.BountyBoardData;

    /// <summary>Adds the new state of a board that isn't the subject of the call.</summary>
    public void AddFreshBoard(GameBoardStateSaveData state) => (BoardMods.FreshBoards ??= []).Add(state);

    /// <summary>Starts a tower run on this floor, and resets the use of consumables.</summary>
    public void StartTowerSession(int floorIndex)
    {
        ChangeTower();
        Session.BoardSaveData.StartTowerSession(floorIndex);
        SendUsedConsumables();
    }

    public void CountConsumableUse(string currencyID)
    {
        Session.BoardSaveData.IncrementConsumableUseCount(currencyID);
        SendUsedConsumables();
    }

    public void AddCards(int cardTID, int count, string source)
    {
        var added = new AddCardMod { CardTID = cardTID, Count = count, Source = source };
        ChangeCards(mods => mods.Add(added));
        Apply(new AlertsModifications { UnseenCardIDs = [.. Session.AlertsSaveData.UnseenCardIDs.Union([cardTID])] });
    }

    public void RemoveCards(int cardTID, int count) => ChangeCards(mods => mods.Remove(cardTID, count));

    private void SendUsedConsumables() => BoardMods.UsedConsumables = new(Session.BoardSaveData.UsedConsumables);

    private void ChangeCards(Action<CardModifications> change)
    {
        var alone = new CardModifications();
        change(alone);
        change(CardMods);
        Session.UpdateCards(alone);
    }
}
