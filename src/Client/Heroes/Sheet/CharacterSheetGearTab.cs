namespace MORV.Client;

/// <summary>What the hero wears. A slot opens the bag for it.</summary>
public sealed class CharacterSheetGearTab : CharacterSheetTab
{
    private readonly GearSlotsPanel m_gear = null!;

    public override void Refresh() => m_gear.Show(Hero.SaveData!, BagUI.OpenUI);
}
