namespace MORV.Client;

/// <summary>Lists the places where more of one thing is found, each with the way there.</summary>
public sealed class FindAnyItemUI : Component
{
    private const string ITEM_UI_MARKER = "ItemVisualEntry";

    [TemplateIDField] private readonly int m_entryTID;
    private readonly Label m_nameText = null!, m_ownedAmountText = null!;
    private readonly DisplayInfoListVisual m_itemEntryAnchor = null!;
    private readonly SceneObject m_noEntryTextAnchor = null!;
    private readonly EntryListElement m_findEntryAnchor = null!;
    private readonly List<FindLocationInfo> m_locationsWork = [];

    private TemplateObject? m_template;
    private bool m_entryBeingClicked;

    /// <summary>Its ways lead elsewhere: not in the middle of a tutorial or a battle.</summary>
    public static bool MayBeOffered =>
        CoreManagers.FindManager<ITutorialService>()?.HasActiveTutorial != true && GameManager.Instance.CurrentGamePhase is not CombatPhase;

    /// <summary>Null: it isn't counted.</summary>
    private int? OwnedAmount => m_template switch
    {
        CurrencyTemplate currency => CurrencyHelpers.GetCurrencyBalance(currency),
        InventoryCardTemplate card => Session.GetCardCount(card.TID),
        _ when m_template?.TID == MORVUISettings.Instance.m_playerXPDescriptorTID => Session.UserSaveData.DisplayedPlayerProgression.XP,
        _ when m_template?.TID == MORVUISettings.Instance.m_vipXPDescriptorTID => Session.UserSaveData.DisplayedVipProgression.XP,
        _ => null,
    };

    /// <param name="template">A currency, another item definition, or a descriptor.</param>
    public static FindAnyItemUI? OpenUI(TemplateObject? template)
    {
        var screen = UIManager.OpenTracked<FindAnyItemUI>(MORVUISettings.Instance.m_findAnyItemUITID);
        screen?.Initialize(template);
        return screen;
    }

    public void Initialize(TemplateObject? template)
    {
        m_template = template;
        if (template is not null)
            Refresh();
    }

    public void Refresh()
    {
        UpdateHeader();
        RecreateEntries();
    }

    protected override void OnDeactivated() => (m_template, m_entryBeingClicked) = (null, false);

    private void UpdateHeader()
    {
        m_nameText.SetText((m_template as IHasAppearance)?.Appearance?.Name ?? (m_template as DescriptorTemplate)?.DisplayName);
        var owned = OwnedAmount;
        m_ownedAmountText.Owner.IsActive = owned is not null;
        m_ownedAmountText.SetText("FIND_OWNED", MadlibBlock.WithWords("AMT", () => Session.LocSettings.GetTextForNumber(owned ?? 0)));

        var look = (m_template as ICreatesDisplayInfo)?.CreateDisplayInfo(-1, BalanceDisplayType.Off);
        m_itemEntryAnchor.Initialize(look is null ? [] : new List<DisplayInfo> { look }, ITEM_UI_MARKER);
        foreach (var entry in m_itemEntryAnchor.Entries)
            entry.Initialize(look, ITEM_UI_MARKER, DoNothing);
    }

    private void RecreateEntries()
    {
        m_findEntryAnchor.ClearEntries();
        m_locationsWork.Clear();
        FindSettings.Instance.GetFindInfo(m_template!.TID)?.GetDisplayableLocationsForFindAnyItemUI(m_locationsWork);
        foreach (var info in m_locationsWork)
        {
            if (info.LoadLocation() is { } location)
                m_findEntryAnchor.AddEntry<FindEntry>(m_entryTID)?.Initialize(new(info, location), OnFindEntryClicked);
        }
        m_noEntryTextAnchor.IsActive = m_findEntryAnchor.EntryCount == 0;
    }

    private void OnFindEntryClicked(FindEntry entry)
    {
        if (m_entryBeingClicked || entry.EntryInitData is not { CanGo: true } place)
            return;

        m_entryBeingClicked = true;
        place.FindLocation.PerformGoButtonAction(place.LocationData, place.LocationType, () => m_entryBeingClicked = false);
    }

    private static void DoNothing(EntryVisual entry)
    {
    }

    private void OnClose() => UIManager.CloseUI(this);
}
