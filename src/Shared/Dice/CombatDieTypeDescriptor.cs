namespace MORV.Shared;

public enum DieTypeName { Attack, Support }

/// <summary>A kind of combat die: its basic faces and whom their energy goes to.</summary>
[CreateETLObjectType("combatdietypedescriptor")]
public sealed class CombatDieTypeDescriptor : DescriptorTemplate
{
    private const int MAX_TIERS = 3;

    public DieTypeName m_type;

    /// <summary>The basic faces, weakest first.</summary>
    [ReorderableListField] public List<DieFaceEntry> m_tiers = [];

    [TemplateIDField(typeof(TargetingRule))] public int m_diceTargetRuleTID;

    public IReadOnlyList<DieFaceEntry> Tiers => m_tiers;

    public bool IsBasicFace(int faceTID) => GetTierForFaceType(faceTID) >= 0;

    public int GetTierForFaceType(int faceTID) => m_tiers.FindIndex(faceTID, static (tier, face) => tier.m_faceTypeTID == face);

    public void GatherDiceTargets(
        CombatInstance battle, List<CombatantInstance> targets, CombatTargetData targetData, IHasSkillActions? skill)
    {
        targets.Clear();
        var session = battle.GameSession;
        if (session.Loader.LoadAsset<TargetingRule>(m_diceTargetRuleTID) is not { } rule)
            return;
        targets.AddRange(battle.AllCombatants);
        rule.FilterList(session, targetData.Caster, targets, targetData);
        rule.SelectTargets(session, targetData.Caster, skill, CombatTargetSelector.DiceTargets, targetData, targets);
    }

    public override void Check(ContentReport report)
    {
        if (m_tiers.Count is < 1 or > MAX_TIERS)
            report.Error(this, nameof(m_tiers), $"a die type needs 1 to {MAX_TIERS} basic faces, this has {m_tiers.Count}");
    }
}

/// <summary>Names a place in a die type, such as "basic 1" or "special", so that one generator serves all types.</summary>
[CreateETLObjectType("combatdiefacelabeldescriptor")]
public sealed class CombatDieFaceLabelDescriptor : DescriptorTemplate;

/// <summary>The face that stands at a labelled place.</summary>
public sealed class DieFaceEntry
{
    [TemplateIDField(typeof(CombatDieFaceLabelDescriptor), Required = true)] public int m_faceLabelTID;
    [TemplateIDField(typeof(DieFaceDescriptor), Required = true)] public int m_faceTypeTID;

    /// <summary>Both indexes count, in either order. 0 when one lies outside the list.</summary>
    public int CountInstances(IReadOnlyList<int> faceList, int startIndex, int endIndex)
    {
        var (first, last) = (Math.Min(startIndex, endIndex), Math.Max(startIndex, endIndex));
        return first < 0 || last >= faceList.Count ? 0 : faceList.Take(first..(last + 1)).Count(face => face == m_faceTypeTID);
    }
}
