namespace MORV.Shared;

public enum DieTypeName { Attack, Support }

/// <summary>A type of combat die, with its basic faces and the targets of their effect.</summary>
[CreateETLObjectType("combatdietypedescriptor")]
public sealed class CombatDieTypeDescriptor : DescriptorTemplate
{
    private const int MAX_TIERS = 3;

    public DieTypeName m_type;

    /// <summary>The basic faces, weakest first.</summary>
    [ReorderableListField] private readonly List<DieFaceEntry> m_tiers = [];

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
            report.Error(this, nameof(m_tiers), $"a die type needs 1 to {MAX_TIERS} basic faces, but this one has {m_tiers.Count}");
    }
}

/// <summary>A label such as "basic 1" or "special" that each die type assigns to one of its faces, so that all types can share a generator.</summary>
[CreateETLObjectType("combatdiefacelabeldescriptor")]
public sealed class CombatDieFaceLabelDescriptor : DescriptorTemplate;

/// <summary>Assigns a face to a label.</summary>
public sealed class DieFaceEntry : AutoPropertyBase
{
    [TemplateIDField(typeof(CombatDieFaceLabelDescriptor), Required = true)] public int m_faceLabelTID;
    [TemplateIDField(typeof(DieFaceDescriptor), Required = true)] public int m_faceTypeTID;

    /// <summary>Counts the face between two indexes, both included and in any order. Returns 0 if one of them is outside the list.</summary>
    public int CountInstances(IReadOnlyList<int> faceList, int startIndex, int endIndex)
    {
        var first = Math.Min(startIndex, endIndex);
        var last = Math.Max(startIndex, endIndex);
        return first < 0 || last >= faceList.Count ? 0 : faceList.Take(first..(last + 1)).Count(face => face == m_faceTypeTID);
    }
}
