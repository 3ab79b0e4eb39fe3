namespace MORV.Client;

/// <summary>Says what an item is, or what a slot takes.</summary>
public static class ItemKinds
{
    /// <summary>What stands below an item's name: its rarity; for a die, whose name begins with that, its kind.</summary>
    public static LocalizationText? NoteFor(InventoryItemTemplate item)
    {
        var session = GameManager.Session;
        return (CombatDieTypeComponent.GetDieType(item, session) ?? (DescriptorTemplate?)item.GetRarityDescriptor(session))?.DisplayName;
    }

    /// <summary>Two chips: where it is worn and by whom, or which kind of die it is.</summary>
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
