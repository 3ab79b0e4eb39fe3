namespace MORV.Shared;

/// <summary>Adds, updates or removes an item. It contains the item's complete new state.</summary>
public sealed class ItemModification : SourcedModification
{
    public ItemModification() { }

    public ItemModification(ModificationType modType, ItemSaveData item, bool bonus = false, string? source = null)
    {
        ModType = modType;
        Item = item;
        Bonus = bonus;
        Source = source ?? "";
    }

    public ModificationType ModType { get; set; }
    public ItemSaveData? Item { get; set; }
    public bool Bonus { get; set; }

    public void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList)
    {
        if (ModType == ModificationType.Update || Item?.GetTemplate(session.Loader) is not { } template)
            return;

        var info = new AppearanceDisplayInfo(template, template.Appearance) { SaveData = Item };
        info.SetAmount(ModType == ModificationType.Add ? 1 : -1);
        info.Overlay = Bonus && ModType == ModificationType.Add ? EntryOverlay.Bonus : EntryOverlay.None;
        outList.Add(info);
    }
}

/// <summary>The changes to items and cards in a response.</summary>
public sealed class ItemsModifications
{
    public List<ItemModification> ItemMods { get; set; } = [];
    public CardModifications? CardMods { get; set; }
    [PublicAPI] public bool HasModifications => ItemMods.Count > 0 || CardMods?.HasModifications == true;

    public void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList, Predicate<SourcedModification>? filter = null)
    {
        foreach (var mod in ItemMods.Passing(filter))
            mod.GetDisplayInfos(session, outList);
        foreach (var added in (CardMods?.AddedCards).Passing(filter))
        {
            if (added.Count > 0 && session.Loader.LoadAsset<TemplateObject>(added.CardTID) is ICreatesDisplayInfo card
                && card.CreateDisplayInfo(added.Count, BalanceDisplayType.Default) is { } info)
            {
                outList.Add(info);
            }
        }
    }

    /// <param name="validSources">Empty for all.</param>
    public void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList, string[] validSources) =>
        GetDisplayInfos(session, outList, mod => validSources.Length == 0 || validSources.Contains(mod.Source));
}
