namespace MORV.Client;

/// <summary>Leaves the dice that have exactly so many faces of one of the chosen kinds.</summary>
public sealed class DiceInventoryFilterPanel : InventoryFilterPanel
{
    private const int DEFAULT_NUM_FACES = 1, MAX_NUM_FACES = 12;

    private readonly Label m_faceCountText = null!;

    /// <summary>-1 for the special face, then the plain ones from the weakest up.</summary>
    private readonly List<int> m_faceTiers = [];

    private int m_numFaces = DEFAULT_NUM_FACES;

    public override bool ShouldDisplayItem(InventoryItemEntry.EntryInitData? itemData) =>
        base.ShouldDisplayItem(itemData) && CheckFaces(itemData!);

    public override void ResetFilter(bool applyFilter)
    {
        base.ResetFilter(applyFilter: false);
        m_numFaces = DEFAULT_NUM_FACES;
        m_faceTiers.Clear();
        if (applyFilter)
            OnFilterChanged();
    }

    public override void OnFilterChanged()
    {
        base.OnFilterChanged();
        m_faceCountText.SetText("BAG_EXACTLY", MadlibBlock.With("AMT", m_numFaces));
    }

    private bool CheckFaces(InventoryItemEntry.EntryInitData itemData) => m_faceTiers.Count == 0
        || (CombatDieTypeComponent.GetDieType(itemData.ItemTemplate!, Session) is { } type && itemData.SaveData!.CombatDieData is { } die
            && m_faceTiers.Exists(tier => die.Faces.Count(face => type.GetTierForFaceType(face) == tier) == m_numFaces));

    private void OnToggleFaces(int tier)
    {
        if (!m_faceTiers.Remove(tier))
            m_faceTiers.Add(tier);
        OnFilterChanged();
    }

    private void OnFaceCountStepped(int step)
    {
        m_numFaces = Math.Clamp(m_numFaces + step, 0, MAX_NUM_FACES);
        OnFilterChanged();
    }
}
