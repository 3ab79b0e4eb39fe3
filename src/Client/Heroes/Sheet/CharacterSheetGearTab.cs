namespace MORV.Client;

/// <summary>What the hero wears. A slot opens the bag for it.</summary>
public sealed class CharacterSheetGearTab : CharacterSheetTab
{
    private readonly GearSlotsPanel m_gear = null!;

    static CharacterSheetGearTab() => AppStatics.OnReset(() => OnGearShownForCharacter = null);

    /// <summary>At every refresh, before the slots are filled.</summary>
    public static event Action<CombatantSaveData?>? OnGearShownForCharacter;

    public override void Refresh()
    {
        OnGearShownForCharacter?.Invoke(Hero.SaveData);
        m_gear.Show(Hero.SaveData!, BagUI.OpenUI);
    }
}
