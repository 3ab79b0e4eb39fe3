namespace MORV.Client;

/// <summary>Leaves the dice that have exactly so many faces of one of the chosen kinds.</summary>
public sealed class DiceInventoryFilterPanel : InventoryFilterPanel
{
    private const int DEFAULT_NUM_FACES = 1, MAX_NUM_FACES = 12;

    private readonly Label m_faceCountText = null!;

    /// <summary>The special face, then the plain ones from the weakest up.</summary>
    private FilterToggle[] m_faceKinds = [];
    private int m_numFaces;

    protected override void ResetFilter()
    {
        LocalizationText[] captions = ["BAG_SPECIAL_SIDES", "BAG_WEAK_SIDES", "BAG_FAIR_SIDES", "BAG_STRONG_SIDES"];
        m_faceKinds = Array.ConvertAll(captions, AddToggle);
        SetFaceCount(DEFAULT_NUM_FACES);
    }

    protected override bool Passes(ItemSaveData item)
    {
        var tiers = m_faceKinds.Index().Where(kind => kind.Item.IsOn).Select(kind => kind.Index - 1).ToList();
        return tiers.Count == 0
            || (CombatDieTypeComponent.GetDieType(item.Template, GameManager.Session) is { } type && item.CombatDieData is { } die
                && tiers.Exists(tier => die.Faces.Count(face => type.GetTierForFaceType(face) == tier) == m_numFaces));
    }

    private void OnFaceCountStepped(int step) => SetFaceCount(Math.Clamp(m_numFaces + step, 0, MAX_NUM_FACES));

    private void SetFaceCount(int count)
    {
        m_numFaces = count;
        m_faceCountText.SetText("BAG_EXACTLY", MadlibBlock.With("AMT", count));
        OnFilterChanged();
    }
}
