namespace MORV.Client;

/// <summary>One dungeon in the list of its kind: its rewards, the remaining attempts, and the button to enter.</summary>
public class DungeonEntry : Component
{
    [FromLayout] private readonly SceneObject m_unlockedParent = null!, m_lockedParent = null!;
    [FromLayout] private readonly Label m_unlockedTitleText = null!, m_lockedTitleText = null!;
    [FromLayout] private readonly Image m_unlockedIcon = null!, m_lockedIcon = null!;
    [FromLayout] private readonly Image? m_unlockedLootIcon, m_lockedLootIcon;
    [FromLayout] private readonly Label? m_unlockedLootNameText, m_lockedLootNameText;
    [FromLayout] private readonly Label m_attemptsRemainingText = null!;
    [FromLayout] private readonly CountdownTimer? m_attemptsRefreshText;
    [FromLayout] private readonly ButtonObjects? m_addAttemptsButtonObjects;

    /// <summary>Shown while an event gives additional attempts.</summary>
    [FromLayout] private readonly SceneObject? m_liveEventBanner;

    [FromLayout] private readonly LocalizationText? m_lockedMessage;

    /// <summary>The objects that the tutorial finds by the dungeon's id.</summary>
    [FromLayout] private readonly List<NamedObject> m_tutorialObjects = [];

    [FromLayout] private readonly AlertItem? m_alertItem;

    private Action<DungeonTemplate>? m_onEnterButtonClicked;

    [PublicAPI] public SceneObject ObjectTransform => Owner;

    protected DungeonTemplate? Template { get; private set; }

    protected bool IsUnlocked { get; private set; }

    public virtual void Initialize(DungeonTemplate template, Action<DungeonTemplate>? onEnterButtonClicked)
    {
        Template = template;
        m_onEnterButtonClicked = onEnterButtonClicked;
        Owner.Name = template.name;
        m_tutorialObjects.ForEach(it => it.NamePostfix = FormattableString.Invariant($"{template.TID}"));
        m_alertItem?.SetOptionalData(template.GroupID);
        Refresh(initializing: true);
    }

    public virtual void Refresh(bool initializing)
    {
        if (Template is not { } dungeon)
            return;

        IsUnlocked = IsUnlockedInUI(Session);
        m_unlockedParent.IsActive = IsUnlocked;
        m_lockedParent.IsActive = !IsUnlocked;
        if (IsUnlocked)
        {
            ShowFace(dungeon, m_unlockedTitleText, m_unlockedIcon, m_unlockedLootNameText, m_unlockedLootIcon);
            ShowAttempts(dungeon);
        }
        else
        {
            ShowFace(dungeon, m_lockedTitleText, m_lockedIcon, m_lockedLootNameText, m_lockedLootIcon);
        }
    }

    public virtual bool IsUnlockedInUI(GameSession session) => Template?.IsUnlocked(session) == true;

    [FromLayout]
    public void OnInfoButtonClicked()
    {
        if (Template is not null)
            DungeonInfoUI.OpenUI(Template);
    }

    [FromLayout]
    public virtual void OnEnterButtonClicked()
    {
        if (Template is not { } dungeon)
            return;
        if (IsUnlocked)
            m_onEnterButtonClicked?.Invoke(dungeon);
        else
            MessageBox.OK(dungeon.GetLockedText());
    }

    [FromLayout]
    public virtual void OnEnterButtonLockedClicked()
    {
        if (m_lockedMessage is not null)
            MessageBox.OK(m_lockedMessage);
        else
            OnEnterButtonClicked();
    }

    /// <summary>Offers patronage, because attempts aren't sold here.</summary>
    public void OnIncreaseAttemptsButtonClicked() => Template?.OfferVipForAttempts();

    protected override void OnCreated() => m_addAttemptsButtonObjects?.Initialize(interactable: OnIncreaseAttemptsButtonClicked);

    protected override void OnDeactivated()
    {
        Template = null;
        m_onEnterButtonClicked = null;
    }

    private static void ShowFace(DungeonTemplate dungeon, Label title, Image icon, Label? loot, Image? lootIcon)
    {
        title.SetText(dungeon.DisplayName);
        icon.ApplySprite(dungeon.DisplaySpriteTID);
        loot?.SetText(dungeon.LootDescription);
        lootIcon?.ApplySprite(dungeon.LootSpriteTID);
    }

    private void ShowAttempts(DungeonTemplate dungeon)
    {
        m_attemptsRefreshText?.SetEndTime(dungeon.GetDailyAttemptsResetTime(Session));
        dungeon.ShowTries(m_attemptsRemainingText);
        m_addAttemptsButtonObjects?.SetInteractable(
            VipProgressionCostTemplate.GetNextLevelWithAdditionalAttempts(Session, dungeon) != VipProgressionCostTemplate.NO_LEVEL);
        m_liveEventBanner?.IsActive = dungeon.IsExtraAttemptEventOccurring(Session);
    }
}
