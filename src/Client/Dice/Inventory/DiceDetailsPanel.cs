namespace MORV.Client;

/// <summary>The faces of a die, in the groups in which it grows them, and what each kind of face is worth.</summary>
public sealed class DiceDetailsPanel : Component
{
    private readonly int m_faceEntryTID;
    private readonly Label m_openCount = null!;

    /// <summary>One for each size of the die, and a caption for all but the first.</summary>
    private readonly List<EntryListElement> m_faceGroups = [];
    private readonly List<Label> m_groupCaptions = [];
    private readonly List<DieFaceTierEntry> m_dieFaceTiers = [];

    /// <param name="preview">The die at a higher level; null: none is shown.</param>
    public void ShowUpgrades(ItemSaveData die, ItemSaveData? preview)
    {
        var sizes = die.Template.GetDieLevelMilestoneTable(GameManager.Session)?.m_milestones ?? [];
        int open = DiceDetails.NumFacesOf(die), then = DiceDetails.NumFacesOf(preview ?? die);
        m_openCount.SetText("BAG_SIDES_OPEN",
            MadlibBlock.With("CUR", open).AddArg("MAX", sizes.LastOrDefault()?.m_numFaces ?? open));
        m_faceGroups.ForEach(group => group.ClearEntries());

        int first = 0;
        foreach (var (index, (size, group)) in sizes.Zip(m_faceGroups).Index())
        {
            bool isOpen = size.m_numFaces <= open, isNext = !isOpen && size.m_numFaces <= then;
            foreach (var face in FacesOf(die, index, first, size.m_numFaces - first))
                group.AddEntry<DiceFaceEntry>(m_faceEntryTID)!.Initialize(face, isOpen, isNext);

            var caption = m_groupCaptions.ElementAtOrDefault(index - 1);
            caption.SetText(isOpen ? "BAG_SIDES" : "BAG_SIDES_AT_LEVEL",
                MadlibBlock.With("AMT", size.m_numFaces).AddArg("LEVEL", size.m_level + 1));
            caption?.Color = Theme.Color(isNext ? "lamp" : "creamSoft");
            first = size.m_numFaces;
        }

        var types = DiceDetails.FaceTypesOf(die.Template);
        foreach (var (index, tier) in m_dieFaceTiers.Index())
            tier.Show(types.ElementAtOrDefault(index), die, preview);
    }

    /// <summary>Of a group that isn't drawn yet, only the special faces that it is sure to have are known; the others are null.</summary>
    private static IEnumerable<DieFaceDescriptor?> FacesOf(ItemSaveData die, int group, int first, int count)
    {
        var (session, kind) = (GameManager.Session, (CombatDieTypeComponent)die.Template.m_subType!);
        var types = DiceDetails.FaceTypesOf(die.Template);
        var known = die.CombatDieData!.Faces.Skip(first).Take(count).ToList() is [_, ..] drawn
            ? drawn
            : Enumerable.Repeat(kind.m_specialFaceTID, kind.GetSpecialFaceMinCounts(session).ElementAtOrDefault(group));
        var faces = known.Select(session.Loader.LoadAsset<DieFaceDescriptor>)
            .OrderByDescending(face => types.IndexOf(face!)).ToList();
        return Enumerable.Range(0, count).Select(index => faces.ElementAtOrDefault(index));
    }
}

/// <summary>One kind of face: its worth now and after the upgrade, or what it does.</summary>
public sealed class DieFaceTierEntry : Component
{
    private readonly Image m_icon = null!;
    private readonly Label m_faceName = null!, m_strengthText = null!, m_upgradeStrengthText = null!, m_effectText = null!;
    private readonly SceneObject m_upgradeAnchor = null!;

    public void Show(DieFaceDescriptor? face, ItemSaveData die, ItemSaveData? preview)
    {
        Owner.IsActive = face is not null;
        if (face is null)
            return;

        bool isCounted = face.m_presentationMode == FacePresentationMode.Value;
        m_icon.ApplySprite(face.UISpriteTID);
        m_faceName.SetText(face.DisplayName);
        m_effectText.SetText(isCounted ? null : face.Description);
        m_strengthText.Owner.IsActive = isCounted;
        m_strengthText.SetNumber(DiceDetails.ValueOf(die, face));
        m_upgradeAnchor.IsActive = isCounted && preview is not null;
        m_upgradeStrengthText.SetNumber(DiceDetails.ValueOf(preview ?? die, face));
    }
}
