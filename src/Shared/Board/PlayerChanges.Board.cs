namespace MORV.Shared;

// The service's changes to boards and cards in hand.
public sealed partial class PlayerChanges
{
    /// <summary>Only a message: each board call applies its own part of it.</summary>
    public BoardModifications BoardMods => Answer.BoardMods ??= new();

    private CardModifications CardMods => (Answer.ItemsMods ??= new()).CardMods ??= new();

    /// <summary>Has the answer tell the tower as the call leaves it, whatever is done to it before or after this.</summary>
    public TowerStateSaveData ChangeTower() => BoardMods.TowerState = Session.BoardSaveData.TowerState;

    /// <summary>The same for the bounty board.</summary>
    public BountyBoardSaveData ChangeBounties() => BoardMods.BountyState = Session.BoardSaveData.BountyBoardData;

    /// <summary>A run begins on this floor, with all consumables unused.</summary>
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
