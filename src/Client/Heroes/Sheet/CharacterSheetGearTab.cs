namespace MORV.Client;

/// <summary>What the hero wears. A slot opens the bag for it.</summary>
public sealed class CharacterSheetGearTab : CharacterSheetTab
{
    private readonly GearSlotsPanel m_gear = null!;

    static CharacterSheetGearTab() => AppStatics.OnReset(() => (OnGearShownForCharacter, OnGearTabDisabled) = (null, null));

    /// <summary>At every refresh, before the slots are filled.</summary>
    public static event Action<CombatantSaveData?>? OnGearShownForCharacter;

    public static event Action? OnGearTabDisabled;

    /// <summary>For whoever fills slots: from then on the badges of slots speak of this hero.</summary>
    public static void NoteGearShown(CombatantSaveData? hero) => OnGearShownForCharacter?.Invoke(hero);

    public override void Refresh()
    {
        if (IsLive)
            m_gear.Show(Hero.SaveData!, BagUI.OpenUI);
    }

    protected override void OnDeactivated() => OnGearTabDisabled?.Invoke();
}
