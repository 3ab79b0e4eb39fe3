using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

// The tests that all calls about a hero begin with.
public sealed partial class Call
{
    public CombatantSaveData Hero(string? inventoryID) =>
        Session.GetCombatantSaveData(inventoryID) ?? throw new Refusal(InvalidInventoryID);

    /// <summary>One who may wear things: unlocked.</summary>
    public CombatantSaveData UnlockedHero(string? inventoryID) =>
        Hero(inventoryID) is { m_unlocked: true } hero ? hero : throw new Refusal(CombatantLocked);

    /// <summary>One who may be raised: unlocked, and no mercenary.</summary>
    public CombatantSaveData OwnHero(string? inventoryID) =>
        UnlockedHero(inventoryID) is { IsMercenary: false } hero ? hero : throw new Refusal(MercenaryNotAllowed);

    public CombatantTemplate TemplateOf(CombatantSaveData hero) =>
        hero.GetTemplate(Session.Loader) ?? throw new Refusal(InvalidCombatant);
}
