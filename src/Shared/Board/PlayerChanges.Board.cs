namespace MORV.Shared;

// The service's changes to boards and cards in hand.
public sealed partial class PlayerChanges
{
    /// <summary>Only a message: each board call applies its own part of it.</summary>
    public BoardModifications BoardMods => Answer.BoardMods ??= new();

    private CardModifications CardMods => (Answer.ItemsMods ??= new()).CardMods ??= new();

    public void AddCards(int cardTID, int count, string source)
    {
        var added = new AddCardMod { CardTID = cardTID, Count = count, Source = source };
        ChangeCards(mods => mods.Add(added));
        Apply(new AlertsModifications { UnseenCardIDs = [.. Session.AlertsSaveData.UnseenCardIDs.Union([cardTID])] });
    }

    public void RemoveCards(int cardTID, int count) => ChangeCards(mods => mods.Remove(cardTID, count));

    private void ChangeCards(Action<CardModifications> change)
    {
        var alone = new CardModifications();
        change(alone);
        change(CardMods);
        Session.UpdateCards(alone);
    }
}
