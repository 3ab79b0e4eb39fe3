namespace MORV.Client;

/// <summary>Describes a combat die: what each plain face is worth, and how many sides it has.</summary>
public sealed class DiceDetails(CombatDieTypeComponent rule) : OnScreen<CombatDieTypeComponent>(rule), IItemDetails
{
    /// <summary>
    /// The icon that represents a die in lists: that of its special face, or otherwise of its type. Null if the item isn't a combat die.
    /// </summary>
    public static DescriptorTemplate? EmblemOf(InventoryItemTemplate template) => template.m_subType is CombatDieTypeComponent die
        ? Session.Loader.LoadAsset<DescriptorTemplate>(die.m_specialFaceTID) ?? CombatDieTypeComponent.GetDieType(template, Session)
        : null;

    /// <summary>The plain faces, weakest first, then the special one.</summary>
    public static List<DieFaceDescriptor> FaceTypesOf(InventoryItemTemplate template) =>
    [
        .. (CombatDieTypeComponent.GetDieType(template, Session)?.Tiers ?? []).Select(tier => tier.m_faceTypeTID)
            .Append((template.m_subType as CombatDieTypeComponent)?.m_specialFaceTID ?? 0)
            .Select(Session.Loader.LoadAsset<DieFaceDescriptor>).OfType<DieFaceDescriptor>(),
    ];

    public static int NumFacesOf(ItemSaveData die) => CombatDieTypeComponent.GetNumFaces(die.Template, die.Progress, Session);

    /// <summary>Describes only the kinds of face that the die has. For a die that nobody owns yet, describes all that it may get.</summary>
    public IEnumerable<ItemLine> Describe(ItemSaveData item, CombatantSaveData? wearer)
    {
        var die = ItemInstance.Create(item.Template, MORVConsts.INVALID_INDEX, MORVConsts.INVALID_INDEX, item, null, Session);
        foreach (var face in FaceTypesOf(item.Template))
        {
            if (item.Instanced && item.CombatDieData?.Faces.Contains(face.TID) == false)
                continue;
            if (face.TID == Rule.m_specialFaceTID)
            {
                var values = MadlibBlock.With("TEXT", face.Description!)
                    .AddArg("AMT", item.CombatDieData?.Faces.Count(face.TID.Equals) ?? 0);
                yield return ItemLine.Saying(face, item.Instanced ? "BAG_ON_SIDES" : "UI_TEXT", values);
            }
            else
            {
                yield return item.Instanced ? ItemLine.Counting(face, DisplayNumbers.OfFace(die, face)) : ItemLine.Saying(face, face.Description!);
            }
        }
    }
}

public static class DieFaceDescriptor_Extension
{
    extension(DieFaceDescriptor face)
    {
        /// <summary>Whether the face is worth a number, instead of doing something special.</summary>
        public bool IsCounted => face.m_presentationMode == FacePresentationMode.Value;
    }
}
