namespace MORV.Client;

/// <summary>Shows only dice with an exact number of faces of one of the chosen kinds.</summary>
public sealed class DiceInventoryFilterPanel : InventoryFilterPanel
{
    private const int DEFAULT_NUM_FACES = 1, MIN_NUM_FACES = 0, MAX_NUM_FACES = 12;

    // The kinds of face: the special one, then the basic ones, weakest first.
    private const int NUM_FACE_TIERS = 4;
    private const int SPECIAL_FACE_INDEX = 0, BASIC_1_FACE_INDEX = 1, BASIC_2_FACE_INDEX = 2, BASIC_3_FACE_INDEX = 3;

    /// <summary>PERF: reused, because a bag has hundreds of dice, and the faces of each are counted here.</summary>
    private static readonly int[] sm_faceCountWork = new int[NUM_FACE_TIERS];

    // The display of the number of faces, before and after a kind has been chosen.
    [FromLayout] private readonly SceneObject m_faceCountPanelOff = null!, m_faceCountPanelOn = null!;
    [FromLayout] private readonly Label m_faceCountOffText = null!, m_faceCountOnText = null!;
    [FromLayout] private readonly ButtonObjects? m_subtractButton, m_addButton;

    private int m_numFaces = DEFAULT_NUM_FACES;
    private bool m_filterSpecialFaces, m_filterBasic1Faces, m_filterBasic2Faces, m_filterBasic3Faces;

    public bool IsAnyFaceFilterOn => m_filterSpecialFaces || m_filterBasic1Faces || m_filterBasic2Faces || m_filterBasic3Faces;

    public override bool ShouldDisplayItem(InventoryItemEntry.EntryInitData? itemData) =>
        base.ShouldDisplayItem(itemData) && CheckFaces(itemData!);

    public override void ResetFilter(bool applyFilter)
    {
        base.ResetFilter(applyFilter: false);
        m_numFaces = DEFAULT_NUM_FACES;
        m_filterSpecialFaces = m_filterBasic1Faces = m_filterBasic2Faces = m_filterBasic3Faces = false;
        if (applyFilter)
            OnFilterChanged();
    }

    public override void OnFilterChanged()
    {
        base.OnFilterChanged();
        SetFaceCountPanel();
    }

    public bool CheckFaces(InventoryItemEntry.EntryInitData itemData)
    {
        if (!IsAnyFaceFilterOn)
            return true;
        if (itemData is not { ItemTemplate: { m_subType: CombatDieTypeComponent } template, SaveData.CombatDieData.Faces: { Count: > 0 } faces }
            || CombatDieTypeComponent.GetDieType(template, Session) is not { } type)
        {
            return false;
        }

        Array.Clear(sm_faceCountWork);
        foreach (var face in faces)
        {
            // Kinds that can't be chosen aren't counted.
            var kind = type.GetTierForFaceType(face) + 1;
            if (kind < NUM_FACE_TIERS)
                sm_faceCountWork[kind]++;
        }

        return m_filterSpecialFaces && sm_faceCountWork[SPECIAL_FACE_INDEX] == m_numFaces
            || m_filterBasic1Faces && sm_faceCountWork[BASIC_1_FACE_INDEX] == m_numFaces
            || m_filterBasic2Faces && sm_faceCountWork[BASIC_2_FACE_INDEX] == m_numFaces
            || m_filterBasic3Faces && sm_faceCountWork[BASIC_3_FACE_INDEX] == m_numFaces;
    }

    public void SetFaceCountPanel()
    {
        var isOn = IsAnyFaceFilterOn;
        m_faceCountPanelOn.IsActive = isOn;
        m_faceCountPanelOff.IsActive = !isOn;
        m_subtractButton?.SetInteractable(isOn);
        m_addButton?.SetInteractable(isOn);
        SetFaceCountText();
    }

    public void SetFaceCountText()
    {
        m_faceCountOffText.SetText("BAG_EXACTLY", MadlibBlock.With("AMT", m_numFaces));
        m_faceCountOnText.SetText("BAG_EXACTLY", MadlibBlock.With("AMT", m_numFaces));
    }

    [FromLayout]
    public void OnToggleSpecialFaces() => Flip(ref m_filterSpecialFaces);

    [FromLayout]
    public void OnToggleBasic1Faces() => Flip(ref m_filterBasic1Faces);

    [FromLayout]
    public void OnToggleBasic2Faces() => Flip(ref m_filterBasic2Faces);

    [FromLayout]
    public void OnToggleBasic3Faces() => Flip(ref m_filterBasic3Faces);

    public void OnIncreaseFaceCount()
    {
        if (m_numFaces >= MAX_NUM_FACES)
            return;
        m_numFaces++;
        OnFilterChanged();
    }

    public void OnDecreaseFaceCount()
    {
        if (m_numFaces <= MIN_NUM_FACES)
            return;
        m_numFaces--;
        OnFilterChanged();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_subtractButton?.Initialize(interactable: OnDecreaseFaceCount);
        m_addButton?.Initialize(interactable: OnIncreaseFaceCount);
    }

    private void Flip(ref bool filter)
    {
        filter = !filter;
        OnFilterChanged();
    }
}
