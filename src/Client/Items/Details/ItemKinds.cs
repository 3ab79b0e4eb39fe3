namespace MORV.Client;

/// <summary>Describes the kind of an item, or what a slot takes.</summary>
public static class ItemKinds
{
    /// <summary>Returns the line below an item's name: its rarity, or the kind of a die, whose name already begins with the rarity.</summary>
    public static LocalizationText? NoteFor(InventoryItemTemplate item)
    {
        var session = GameManager.Session;
        return (CombatDieTypeComponent.GetDieType(item, session) ?? (DescriptorTemplate?)item.GetRarityDescriptor(session))?.DisplayName;
    }

    /// <summary>Fills two chips: where gear is worn and by whom, or which kind of die it is.</summary>
    public static void Show(DescriptorVisual? first, DescriptorVisual? second, IReadOnlyList<int>? descriptors)
    {
        var settings = GameManager.Session.GameSettings;
        List<int> kinds =
        [
            settings.GetGearSlotDescriptor(descriptors), settings.GetCombatDieTypeDescriptor(descriptors),
            settings.GetGearWeightDescriptor(descriptors), settings.GetFactionDescriptor(descriptors),
        ];
        kinds.RemoveAll(kind => kind == tid.NULL);
        first?.Initialize(kinds.ElementAtOrDefault(0));
        second?.Initialize(kinds.ElementAtOrDefault(1));
    }
}
