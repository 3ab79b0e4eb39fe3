namespace MORV.Shared;

/// <summary>Gear that grants talents instead of stats.</summary>
public sealed class AmuletGearTypeComponent : GearTypeComponent
{
    public override StatModification.Source PowerStatModificationSource => StatModification.Source.Amulet;

    /// <summary>
    /// Draws the amulet's talents. Class and element are taken from a hero of the amulet's faction, so that at least one hero can use all
    /// three bonuses.
    /// </summary>
    public override AmuletSaveData GenerateAmuletData(
        ProgressionSaveData? progress, InventoryItemTemplate template, GameSession session, RNGContainer rng)
    {
        var settings = session.GameSettings;
        var faction = settings.GetFactionDescriptor(template.Descriptors);
        var heroes = settings.UnlockableCombatants.Select(session.Loader.LoadAsset<CombatantTemplate>)
            .OfType<CombatantTemplate>().ToList();
        if (heroes.FindAll(hero => hero.DescriptorTIDs.Contains(faction)) is { Count: > 0 } kin)
            heroes = kin;
        var drawn = heroes.Count > 0 ? heroes[rng.Next(heroes.Count)].DescriptorTIDs : [];

        var amulet = new AmuletSaveData();
        var mapping = session.Loader.LoadAsset<AmuletTalentMappingTemplate>(settings.AmuletTalentMappingTID);
        foreach (var descriptor in (int[])[faction, settings.GetCombatClassDescriptor(drawn), settings.GetElementDescriptor(drawn)])
        {
            if (mapping?.DrawTalent(descriptor, rng) is { } talent)
                amulet.m_requiredDescriptorTalents.Add(new() { m_requiredDescriptorTID = descriptor, m_talentTID = talent });
        }
        return amulet;
    }

    /// <summary>Only includes talents that apply to the wearer; empty without a wearer.</summary>
    public override List<StatModification> GetStatModifications(
        ItemSaveData saveData, GameSession session, ProgressionSaveData? overrideProgression = null,
        CombatantInstance? owner = null)
    {
        List<StatModification> mods = [];
        if (owner?.Template is not { } wearer || saveData.AmuletData is not { } amulet)
            return mods;
        var progress = overrideProgression ?? saveData.Progress;
        foreach (var talent in amulet.GetBonusTalentTIDs(progress, wearer.DescriptorTIDs, session, appliedTalentsOnly: true))
        {
            session.Loader.LoadAsset<TalentTemplate>(talent)?.GetStatMods(
                mods, progress, owner.StatsContainer, PowerStatModificationSource);
        }
        return mods;
    }

    public override int GetPowerRating(
        InventoryItemTemplate template, ItemSaveData? saveData, GameSession session,
        ProgressionSaveData? overrideProgression = null)
    {
        if (saveData?.AmuletData is not { } amulet)
            return 0;
        var progress = overrideProgression ?? saveData.Progress;
        var bonusPower = amulet.m_requiredDescriptorTalents.Where(bonus => bonus.IsOpen(progress, session.GameSettings))
            .Sum(bonus => session.Loader.LoadAsset<TalentTemplate>(bonus.m_talentTID)?.GetPowerRating(session, progress) ?? 0);

        // The power of an enchantment doesn't depend on the amulet, so that screens can tell what another one would change.
        return bonusPower + (session.Loader.LoadAsset<InventoryItemTemplate>(amulet.m_enchantmentTID)?.GetPowerRating(null, session) ?? 0);
    }
}

/// <summary>An item that stays in storage until it is put into an amulet, where it grants a talent.</summary>
public sealed class EnchantmentTypeComponent : InventoryItemTypeComponent
{
    [TemplateIDField(typeof(TalentTemplate), Required = true)] public int m_talentTID;

    public override string AnalyticType => "enchantment";

    public override int GetInventoryLimit() => 0;

    public override int GetPowerRating(
        InventoryItemTemplate template, ItemSaveData? saveData, GameSession session,
        ProgressionSaveData? overrideProgression = null) =>
        session.Loader.LoadAsset<TalentTemplate>(m_talentTID)?.GetPowerRating(session) ?? 0;
}
