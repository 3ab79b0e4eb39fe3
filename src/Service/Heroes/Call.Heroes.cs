using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

// The validation for all calls about a hero.
public sealed partial class Call
{
    public CombatantSaveData Hero(string? inventoryID) =>
        Session.GetCombatantSaveData(inventoryID) ?? throw new Refusal(InvalidInventoryID);

    /// <summary>Returns an unlocked hero, who can wear equipment.</summary>
    public CombatantSaveData UnlockedHero(string? inventoryID) =>
        Hero(inventoryID) is { m_unlocked: true } hero ? hero : throw new Refusal(CombatantLocked);

    /// <summary>Returns a hero who can be improved: unlocked, and not a mercenary.</summary>
    public CombatantSaveData OwnHero(string? inventoryID) =>
        UnlockedHero(inventoryID) is { IsMercenary: false } hero ? hero : throw new Refusal(MercenaryNotAllowed);

    public CombatantTemplate TemplateOf(CombatantSaveData hero) =>
        hero.GetTemplate(Session.Loader) ?? throw new Refusal(InvalidCombatant);
}
