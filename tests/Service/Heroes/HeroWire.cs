namespace MORV.Tests;

/// <summary>The base class of service tests with a new player's heroes.</summary>
public abstract class HeroWire : Wire
{
    protected CombatantSaveData Maud => Session.Hero("maud-lanternhand");
    protected CombatantSaveData Ysk => Session.Hero("ysk-of-the-long-grass");

    protected void SetProgress(CombatantSaveData hero, ProgressionType type, int value) =>
        Ask(new CSRSetCombatantProgressRequestMessage { InventoryID = hero.InventoryID, ForProgression = type, Progress = value });
}
