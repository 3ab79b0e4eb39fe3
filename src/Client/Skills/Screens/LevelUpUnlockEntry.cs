namespace MORV.Client;

/// <summary>Something that a hero unlocks at a certain level.</summary>
public abstract class LevelUpUnlockEntry : Component
{
    protected const string LOCKED_BOOL_NAME = "bLocked", UNLOCKABLE_BOOL_NAME = "bUnlockable";

    [FromLayout] private readonly CoreImage? m_icon;
    [FromLayout] private readonly List<Animator> m_lockAnimators = [];

    /// <summary>Counted from 0, or -1 for no level.</summary>
    public int ShowAtLevel { get; protected set; } = MORVConsts.INVALID_INDEX;

    public SkillTemplate? Template { get; private set; }

    public IReadOnlyList<Animator> Animators => m_lockAnimators;

    public virtual void Initialize(SkillReqInfo? skillInfo)
    {
        if (skillInfo is null)
            return;
        Template = Session.Loader.LoadAsset<SkillTemplate>(skillInfo.SkillTID);
        ShowIcon(Template?.Appearance);
    }

    /// <summary>Shows the state that the hero would have at this level.</summary>
    public abstract void SetLockState(CombatantSaveData? saveData, int level);

    /// <returns>-1 if there is none.</returns>
    [PublicAPI]
    public abstract int GetNextUnlockLevel(int currentLevel);

    protected void ShowIcon(AppearanceComponent? appearance)
    {
        if (appearance is not null)
            m_icon?.ApplySprite(appearance.SpriteTID);
    }

    protected void SetLocked(int animator, bool isLocked) =>
        UIUtils.SetBool(m_lockAnimators.ElementAtOrDefault(animator), LOCKED_BOOL_NAME, isLocked);

    protected void SetUnlockable(int animator, bool isUnlockable) =>
        UIUtils.SetBool(m_lockAnimators.ElementAtOrDefault(animator), UNLOCKABLE_BOOL_NAME, isUnlockable);

    protected int NextLevelOf(int currentLevel) => currentLevel < ShowAtLevel ? ShowAtLevel : MORVConsts.INVALID_INDEX;
}

/// <summary>The additional dice slots of one skill: all except the first, which has no animator.</summary>
public sealed class LevelUpUnlockDieSlotEntry : LevelUpUnlockEntry
{
    [FromLayout] private readonly Label? m_unlockLevelText;

    private readonly List<DiceSlotInfo> m_slotInfos = [];

    public void Initialize(SkillReqInfo? skillInfo, CombatantSaveData? saveData)
    {
        base.Initialize(skillInfo);
        m_slotInfos.Clear();
        m_slotInfos.AddRange(skillInfo?.SlotInfos ?? []);
        ShowAtLevel = LowestOf(m_slotInfos.Where(slot => slot.IsLocked(saveData) && slot.IsUnlockableByLevelUp(saveData)));
        m_unlockLevelText.SetMadlibArgs("AMT", ShowAtLevel + 1);
    }

    public override void SetLockState(CombatantSaveData? saveData, int level)
    {
        foreach (var (index, slot) in m_slotInfos.Index().Skip(1))
        {
            var isLocked = slot.IsLocked(saveData);
            SetLocked(index - 1, isLocked);
            if (isLocked)
                SetUnlockable(index - 1, slot.IsUnlockableByLevelUp(saveData) && level >= slot.m_unlockLevel);
        }
    }

    /// <summary>Shows the state after the hero has gained a level.</summary>
    /// <param name="locked">Whether newly unlocked slots still look locked, until their animation is played.</param>
    public void SetLockState(CombatantSaveData? saveData, ProgressionSaveData? previousProgression, bool locked)
    {
        foreach (var (index, slot) in m_slotInfos.Index().Skip(1))
        {
            bool wasLocked = slot.IsLocked(previousProgression), isLocked = wasLocked && slot.IsLocked(saveData);
            SetUnlockable(index - 1, wasLocked && !isLocked);
            SetLocked(index - 1, isLocked || (wasLocked && locked));
        }
    }

    public override int GetNextUnlockLevel(int currentLevel) => LowestOf(m_slotInfos.Where(slot => slot.m_unlockLevel > currentLevel));

    private static int LowestOf(IEnumerable<DiceSlotInfo> slots) =>
        slots.Select(slot => slot.m_unlockLevel).DefaultIfEmpty(MORVConsts.INVALID_INDEX).Min();
}

/// <summary>A single skill.</summary>
public sealed class LevelUpUnlockSkillEntry : LevelUpUnlockEntry
{
    [FromLayout] private readonly Label? m_skillNameText;

    private SkillReqInfo? m_skillInfo;

    public override void Initialize(SkillReqInfo? skillInfo)
    {
        base.Initialize(skillInfo);
        m_skillInfo = skillInfo;
        ShowAtLevel = MORVConsts.INVALID_INDEX;
        if (Template?.Appearance is { } appearance)
            m_skillNameText.SetText(appearance.Name);
    }

    public override void SetLockState(CombatantSaveData? saveData, int level)
    {
        SetLockState(saveData);
        if (IsLocked(saveData))
            SetUnlockable(0, m_skillInfo is not null && level >= ShowAtLevel);
    }

    public void SetLockState(CombatantSaveData? saveData) => SetLocked(0, IsLocked(saveData));

    public override int GetNextUnlockLevel(int currentLevel) => NextLevelOf(currentLevel);

    public bool IsLocked(CombatantSaveData? saveData) => m_skillInfo?.IsLocked(saveData) ?? true;
}

/// <summary>A skill that is unlocked at a certain level of the hero.</summary>
[PublicAPI]
public sealed class SkillLevelUnlockEntry : LevelUpUnlockEntry
{
    [FromLayout] private readonly Label? m_skillLevelLabel;

    public void Initialize(CombatantTemplate? hero, int unlockLevel)
    {
        ShowAtLevel = unlockLevel;
        m_skillLevelLabel.SetMadlibArgs("LVL", unlockLevel + 1);
        ShowIcon(hero?.Appearance);
    }

    public void SetLockState()
    {
        SetLocked(0, true);
        SetUnlockable(0, true);
    }

    public void Unlock() => SetLocked(0, false);

    /// <summary>Does nothing, because the state only depends on <see cref="SetLockState()"/> and <see cref="Unlock"/>.</summary>
    public override void SetLockState(CombatantSaveData? saveData, int level)
    {
    }

    public override int GetNextUnlockLevel(int currentLevel) => NextLevelOf(currentLevel);
}
