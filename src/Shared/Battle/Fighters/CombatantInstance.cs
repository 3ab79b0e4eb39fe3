namespace MORV.Shared;

/// <summary>A fighter in a battle, or a hero as shown on a screen. This file contains what it consists of.</summary>
public sealed partial class CombatantInstance(CombatantTemplate? template, GameSession session)
{
    private StatsComponent.EvaluatorType m_evaluatorType = StatsComponent.EvaluatorType.Player;
    private IReadOnlyList<ItemSaveData>? m_inventory;
    private (int Power, int ItemPower)? m_power;
    private int? m_element;

    /// <summary>Creates a placeholder, which is the caster of effects that come from a wave or from the battle itself.</summary>
    public CombatantInstance(GameSession session) : this(null, session) { }

    public CombatantTemplate? Template { get; } = template;
    public GameSession GameSession { get; } = session;

    /// <summary>The record in the team itself, not a copy.</summary>
    public CombatantSaveData? SaveData { get; private set; }

    public int CombatantTID => Template?.TID ?? SaveData?.CombatantTID ?? 0;
    public string? InventoryID => SaveData?.InventoryID;
    public string DebugName => $"{OriginalTeam}_{PositionIndex}_{Template?.name}";

    /// <summary>Null for a hero who is only shown on a screen.</summary>
    public CombatInstance? Combat { get; private set; }

    /// <summary>The side on which the fighter started. It determines positions, protection and whether a side is still alive.</summary>
    public CombatTeamID OriginalTeam { get; private set; } = CombatTeamID.Invalid;

    /// <summary>The side for which the fighter fights now.</summary>
    public CombatTeamID CurrentTeam { get; set; } = CombatTeamID.Invalid;

    public int PositionIndex { get; private set; }

    /// <summary>Whether the fighter has its passives without having bought them, like the enemies of most battles.</summary>
    public bool IsGivenPassives { get; private set; }

    public StatsContainer? StatsContainer { get; private set; }

    /// <summary>The stats with which the fighter entered. Percentage buffs are based on these, so that they don't compound.</summary>
    public StatsContainer? BaseStatsContainer { get; private set; }

    public ProgressionSaveData? ProgressState => StatsContainer?.ProgressState;
    public float OriginalStartingHealthPerc { get; private set; } = 1;

    /// <summary>The equipped gear and amulet, in the order of the slots.</summary>
    public List<ItemInstance> Items { get; } = [];

    public SkillsComponent? Skills { get; private set; }

    /// <summary>The skills that can be used. The first one is the attack skill.</summary>
    public List<CombatantSkillInstance> ActivatableSkills { get; } = [];

    public List<TalentInstance> PassiveTalents { get; } = [];

    /// <summary>The talents from the amulet, then those that were bought.</summary>
    public List<TalentInstance> Talents { get; } = [];

    public CombatantStatistics? Statistics { get; private set; }
    public int PowerRating => Power.Power;
    public int ItemPowerRating => Power.ItemPower;

    public IFighterVisual? Visual { get; private set; }

    private CombatSettings Settings => GameSession.CombatSettings;

    private (int Power, int ItemPower) Power =>
        m_power ??= PowerRatingHelpers.CalculatePowerRating(GameSession, Template, ProgressState, m_evaluatorType, SaveData, m_inventory);

    /// <summary>Creates a hero with items, talents and skills for a screen, or returns null if the template is missing.</summary>
    /// <param name="isGivenPassives">See <see cref="IsGivenPassives"/>. Set it for enemies of a coming battle.</param>
    public static CombatantInstance? CreateUICombatant(
        GameSession session, CombatantSaveData? saveData, ProgressionSaveData? progression = null, EventParticipant? participant = null,
        IReadOnlyList<ItemSaveData>? inventory = null, IReadOnlyList<AddedStatsData>? addedStats = null, float startingHealth = 1,
        bool isGivenPassives = false)
    {
        if (saveData is null || session.Loader.LoadAsset<CombatantTemplate>(saveData.CombatantTID) is not { } template)
            return null;

        var hero = new CombatantInstance(template, session) { IsGivenPassives = isGivenPassives };
        hero.InitializeUI(
            saveData, progression, inventory, addedStats, participant, withItems: true, withTalents: true, withSkills: true);
        hero.OriginalStartingHealthPerc = startingHealth;
        hero.StatsContainer!.EvaluateStats(startingHealth);
        return hero;
    }

    /// <summary>Prepares the fighter for a team's slot. Don't reorder the steps: they decide the order of its modifications and talents.</summary>
    public void Initialize(
        CombatInstance combat, CombatTeam team, CombatTeamID side, int position, ProgressionSaveData? overrideProgression,
        float startingHealth)
    {
        Combat = combat;
        OriginalTeam = CurrentTeam = side;
        PositionIndex = position;
        IsGivenPassives = side == CombatTeamID.Enemy && combat.InitInfo.Owner?.EnemyPassivesPurchased == true;
        m_evaluatorType = team.TeamType;

        Prepare(
            team.GetCombatant(position)!, overrideProgression, team.Inventory, team.GetAddedStatsForPosition(position),
            combat.CombatantCreateParticipant, startingHealth);
        InitializeItems();
        InitializeTalents();
        SettleStats();
        InitializeActiveSkills();
        combat.ActivateTalentTrigger<SkillsInitializedTrigger>(this);
        Statistics = new CombatantStatistics(this);

        Visual = combat.Stage?.Enter(this);
        InputHandler = combat.Stage?.Ask(this);
    }

    public void InitializeUI(
        CombatantSaveData saveData, ProgressionSaveData? progression, IReadOnlyList<ItemSaveData>? inventory,
        IReadOnlyList<AddedStatsData>? addedStats, EventParticipant? participant, bool withItems, bool withTalents, bool withSkills)
    {
        Prepare(saveData, progression, inventory, addedStats, participant, startingHealth: 1);
        if (withItems)
            InitializeItems();
        if (withTalents)
            InitializeTalents();
        SettleStats();
        if (withSkills)
            InitializeActiveSkills();
    }

    public void SetCombat(CombatInstance combat) => Combat = combat;

    public CombatTeamID GetTeam(TeamSelector selector) => selector == TeamSelector.Current ? CurrentTeam : OriginalTeam;

    public int GetElementDescriptor() =>
        m_element ??= Template is null ? 0 : GameSession.GameSettings.GetElementDescriptor(Template.DescriptorTIDs);

    public bool HasTalentOfType(int talentTID) => Holds(PassiveTalents, talentTID) || Holds(Talents, talentTID);

    /// <summary>Whether the player owns the hero or has enough shards to unlock it.</summary>
    public bool CanUnlock()
    {
        if (SaveData is { m_unlocked: true })
            return true;
        if (Template is null
            || GameSession.Loader.LoadAsset<ProgressionMappingTemplate>(Template.m_progressionMappingTID) is not { } mapping)
            return false;
        return mapping.m_unlockCost?.CanPurchase(
            GameSession, ProgressState?.m_xp, Template.m_associatedCurrency, Template.GetGenericCurrencyID(GameSession))
            ?? true;
    }

    public void OnRemovedFromCombat()
    {
        using (var augments = PooledList<AugmentInstance>.CopyOf(Augments))
        {
            foreach (var augment in augments)
                RemoveAugment(augment, playRemoveSequence: false, null);
        }
        StopListeningForInput();
        Visual?.Leave();
        Visual = null;
        Combat?.InitInfo.Owner?.OnCombatantRemovedFromCombat(this);
    }

    private static bool Holds(List<TalentInstance> talents, int talentTID)
    {
        foreach (var talent in talents)
        {
            if (talent.Template.TID == talentTID)
                return true;
        }
        return false;
    }

    private void Prepare(
        CombatantSaveData saveData, ProgressionSaveData? progression, IReadOnlyList<ItemSaveData>? inventory,
        IReadOnlyList<AddedStatsData>? addedStats, EventParticipant? context, float startingHealth)
    {
        SaveData = saveData;
        m_inventory = inventory;
        OriginalStartingHealthPerc = startingHealth;
        StatsContainer =
            new StatsContainer(GameSession, Template?.m_stats, m_evaluatorType, progression ?? saveData.Progress, addedStats);

        var participant = context is null ? new EventParticipant(GameSession) : new EventParticipant(context);
        participant.AddData(new CombatantProgressionEventData(ProgressState));
        participant.AddData(new CombatantStartingHealthEventData(startingHealth));
        Skills = Template?.GetSkills(participant);
    }

    private void InitializeItems()
    {
        foreach (var worn in Outfit.Gear(GameSession, Template!, SaveData!, m_inventory))
        {
            var item = ItemInstance.Create(worn.Template, -1, worn.Slot, worn.SaveData, this, GameSession)!;
            Items.Add(item);
            foreach (var modification in item.StatModifications)
                StatsContainer!.AddStatModification(modification);
        }
    }

    private void InitializeTalents()
    {
        foreach (var passive in Skills!.PassiveTalents)
        {
            if (!passive.IsLocked(this))
                AddTalent(PassiveTalents, LoadTalent(passive.m_talentTID));
        }
        if (OriginalTeam == CombatTeamID.Enemy)
        {
            foreach (var talentTID in Template!.m_enemyPassiveTalentTIDs)
                AddTalent(PassiveTalents, LoadTalent(talentTID));
        }

        // The stats of an amulet have already been added with the item.
        foreach (var item in Items.Where(item => item.Amulet is not null))
        {
            foreach (var talentTID in item.SaveData.GetAmuletBonusTalentTIDs(Template!.DescriptorTIDs, GameSession, true) ?? [])
                AddTalent(Talents, LoadTalent(talentTID), withStats: false);
        }
        foreach (var talent in Outfit.BoughtTalents(GameSession, SaveData!))
            AddTalent(Talents, talent);
    }

    private TalentTemplate? LoadTalent(int talentTID) => GameSession.Loader.LoadAsset<TalentTemplate>(talentTID);

    private void AddTalent(List<TalentInstance> talents, TalentTemplate? talent, bool withStats = true)
    {
        if (talent is null || (Combat?.RegisterTalent(talent, this) ?? talent.CreateInstance(this)) is not { } instance)
            return;
        talents.Add(instance);
        if (!withStats)
            return;

        List<StatModification> modifications = [];
        talent.GetStatMods(modifications, ProgressState, StatsContainer, StatModification.Source.Talent);
        modifications.ForEach(StatsContainer!.AddStatModification);
    }

    private void SettleStats()
    {
        StatsContainer!.EvaluateStats(OriginalStartingHealthPerc);
        BaseStatsContainer = StatsContainer.Clone();
    }

    private void InitializeActiveSkills()
    {
        foreach (var slot in Skills!.ActivatableSkills)
        {
            if (GameSession.Loader.LoadAsset<SkillTemplate>(slot.SkillTID) is { } skill)
                ActivatableSkills.Add(skill.CreateCombatantSkillInstance(ActivatableSkills.Count, this, ProgressState, m_inventory));
        }
    }
}
