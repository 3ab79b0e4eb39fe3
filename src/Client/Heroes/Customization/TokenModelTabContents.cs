using CombatantPoseType = MORV.Shared.PlayerCustomizationSettings.CombatantPoseType;

namespace MORV.Client;

/// <summary>
/// The tab for choosing the figure on the token: one of the player's heroes in one of two poses, or a figure made for this purpose.
/// </summary>
public sealed class TokenModelTabContents : Component
{
    private static readonly PlayerCustomizationOptionSorter CUSTOMIZATION_OPTION_SORTER = new();
    private static readonly CombatatantSorter COMBATANT_SORTER = new();

    [FromLayout] private readonly SceneObject m_entryAnchor = null!;
    [FromLayout, TemplateIDField] private readonly int m_tokenModelEntryTID;
    [FromLayout] private readonly ButtonObjects? m_confirmButtons;
    [FromLayout] private readonly Toggle? m_pose1Toggle;
    [FromLayout] private readonly Label m_lockedMessageText = null!, m_nameText = null!;
    [FromLayout] private readonly TooltipArea? m_lockedConfirmButtonTooltip;
    [FromLayout] private readonly CharacterRenderPanel? m_characterRenderPanel;

    private readonly List<TokenModelBaseEntry> m_modelEntries = [];
    private readonly List<int> m_supportedPoses = [];
    private int m_selectedPoseID;

    /// <summary>Null if there is nothing to select.</summary>
    public TokenModelBaseEntry? SelectedEntry { get; private set; }

    public bool IsSelectedTokenVisualHolderSaved =>
        SelectedEntry is not null && SelectedOptionTID == PersistModelOptionTID && m_selectedPoseID == PersistModelPose;

    public bool IsSelectedEntryUnlocked =>
        SelectedEntry?.ModelBaseInfo is { } info && info.IsUnlocked() && m_supportedPoses.Contains(m_selectedPoseID);

    public int PersistTokenBaseTID => Session.BoardTokenBaseCustomizationOptionTID;

    public int PersistModelPose => Session.BoardTokenPose;

    public int PersistModelOptionTID => Session.ChosenBoardTokenModelTID;

    public int PersistModelEffectTID => Session.BoardTokenEffectCustomizationOptionTID;

    private int SelectedOptionTID => SelectedEntry?.ModelBaseInfo?.GetOptionTID() ?? tid.NULL;

    private TemplateObject? SelectedTemplate => AssetCacher.Instance.CacheAsset<TemplateObject>(SelectedOptionTID);

    public void Refresh()
    {
        RecreateEntries();
        SetEntrySelected(m_modelEntries.Find(entry => entry.ModelBaseInfo!.GetOptionTID() == PersistModelOptionTID) ?? m_modelEntries.FirstOrDefault());
        UpdateConfirmButton();
        UpdateLockedMessage();
    }

    public void RecreateEntries()
    {
        DestroyEntries();
        CreateEntries();
    }

    public void SetEntrySelected(TokenModelBaseEntry? entry)
    {
        if (entry is null || entry == SelectedEntry)
            return;
        SelectedEntry?.Selected = false;
        SelectedEntry = entry;
        entry.Selected = true;
        entry.ModelBaseInfo?.GetSupportedPoses(m_supportedPoses);
        m_selectedPoseID = m_supportedPoses.FirstOrDefault();
        m_pose1Toggle?.SetSilently(true);
        OnSelectionChanged();
    }

    [FromLayout]
    public void Pose1ToggleValueChanged(bool isOn)
    {
        if (isOn)
            SetModelPoseIndex((int)CombatantPoseType.Default);
    }

    [FromLayout]
    public void Pose2ToggleValueChanged(bool isOn)
    {
        if (isOn)
            SetModelPoseIndex((int)CombatantPoseType.MaxLevel);
    }

    public void SetModelPoseIndex(int poseIndex)
    {
        var poseID = Session.PlayerCustomizationSettings.GetCombatantTokenPoseID((CombatantPoseType)poseIndex);
        if (poseID < 0 || poseID == m_selectedPoseID)
            return;
        m_selectedPoseID = poseID;
        OnSelectionChanged();
    }

    /// <summary>Disables the button until something else is selected, so that nothing is sent twice.</summary>
    public void OnConfirmClicked()
    {
        SetConfirmable(false);
        if (IsSelectedTokenVisualHolderSaved || !IsSelectedEntryUnlocked)
            return;

        var settings = Session.PlayerCustomizationSettings;
        if (SelectedTemplate is CombatantTemplate hero)
            DoApplyCustomizationOptions([], hero.TID, settings.GetPoseTypeByPoseID(m_selectedPoseID));
        else if (SelectedTemplate is PlayerCustomizationOptionTemplate option)
            DoApplyCustomizationOptions(new() { [settings.m_boardTokenModelSlotTID] = option.TID }, tid.NULL, CombatantPoseType.NotSet);
    }

    public void DoApplyCustomizationOptions(Dictionary<int, int> slotOptionDict, int overrideCombatantTID, CombatantPoseType poseType) =>
        PlayerDataManager.Instance.ApplyCustomizationOption(
            slotOptionDict, overrideCombatantTID, poseType, null,
            new AlwaysReloadNetworkErrorHandler(() => DoApplyCustomizationOptions(slotOptionDict, overrideCombatantTID, poseType)));

    /// <summary>Lists the figures that the player can use, then their heroes, then the locked figures.</summary>
    public void CreateEntries()
    {
        var options = CustomizationOptions.ForSlot(Session.PlayerCustomizationSettings.m_boardTokenModelSlotTID)
            .Select(option => new TokenModelBaseEntry.PlayerCustomizationOptionInitData(option))
            .Order(CUSTOMIZATION_OPTION_SORTER).ToLookup(option => option.IsUnlocked());
        var heroes = Session.GetHeroesForProfile().OrderBy(hero => hero.Template, COMBATANT_SORTER)
            .Select(hero => new TokenModelBaseEntry.CombatantTokenModelInitData(hero.SaveData, hero.Template));
        foreach (var info in options[true].Concat<TokenModelBaseEntry.ITokenModelBaseInitData>(heroes).Concat(options[false]))
        {
            if (GameObjectPool.GetFromPool<TokenModelBaseEntry>(m_tokenModelEntryTID, m_entryAnchor) is not { } entry)
                continue;
            entry.Initialize(info, this);
            entry.Owner.IsActive = true;
            m_modelEntries.Add(entry);
        }
    }

    public void DestroyEntries()
    {
        SelectedEntry = null;
        foreach (var entry in m_modelEntries)
        {
            entry.Clear();
            GameObjectPool.ReleaseToPool(entry);
        }
        m_modelEntries.Clear();
    }

    public void UpdateConfirmButton() => SetConfirmable(!IsSelectedTokenVisualHolderSaved && IsSelectedEntryUnlocked);

    public void UpdateLockedMessage()
    {
        var message = IsSelectedEntryUnlocked ? null : SelectedTemplate switch
        {
            PlayerCustomizationOptionTemplate option => option.m_lockedMessage,
            CombatantTemplate => Session.LocSettings.TokenPoseUnlockInstructionsText,
            _ => null,
        };
        m_lockedMessageText.Owner.IsActive = !message.IsNullOrEmpty();
        if (!message.IsNullOrEmpty())
            m_lockedMessageText.SetText(message);
    }

    protected override void OnCreated() =>
        m_confirmButtons?.Initialize(interactable: OnConfirmClicked, nonInteractable: () => m_lockedConfirmButtonTooltip?.ShowTooltip());

    protected override void OnActivated() => Refresh();

    protected override void OnDeactivated()
    {
        if (GameManager.IsUsable)
            m_modelEntries.ForEach(entry => entry.ModelBaseInfo?.MarkSeen());
        DestroyEntries();
        m_supportedPoses.Clear();
    }

    private void OnSelectionChanged()
    {
        UpdateConfirmButton();
        UpdateLockedMessage();

        // Only heroes have a second pose, so the choice is hidden for all other figures.
        m_pose1Toggle?.Owner.Parent?.IsActive = SelectedTemplate is CombatantTemplate;
        m_nameText.SetText((SelectedTemplate as IHasAvatarIcon)?.GetAvatarDisplayName());
        m_characterRenderPanel?.Initialize(PersistTokenBaseTID, m_selectedPoseID, SelectedOptionTID, PersistModelEffectTID);
    }

    private void SetConfirmable(bool isUsable)
    {
        m_confirmButtons?.SetInteractable(isUsable);
        m_lockedConfirmButtonTooltip?.Text = isUsable ? null
            : IsSelectedEntryUnlocked ? Session.LocSettings.CustomizationOptionAlreadyAppliedText
            : Session.LocSettings.CustomizationOptionLockedText;
    }
}
