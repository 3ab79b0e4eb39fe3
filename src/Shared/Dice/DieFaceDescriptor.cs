namespace MORV.Shared;

public enum FacePresentationMode { Icon, Value }

/// <summary>A side of a die, shared by all dice that carry it.</summary>
[CreateETLObjectType("diefacedescriptor")]
public sealed class DieFaceDescriptor : DescriptorTemplate
{
    public FacePresentationMode m_presentationMode;
    public DieFaceEffectiveness? m_effectiveness;

    /// <summary>What a special face does in battle.</summary>
    public SkillActionList? m_skillActions;

    [ReorderableListField] public List<DieFaceActionFX> m_actionFXs = [];

    public static SkillActionList? GetSkillActions(GameSession session, int faceTID) =>
        session.Loader.LoadAsset<DieFaceDescriptor>(faceTID)?.m_skillActions;

    public static DieFaceActionFX? GetActionFX(GameSession session, int faceTID, int numFaces) =>
        session.Loader.LoadAsset<DieFaceDescriptor>(faceTID)?.m_actionFXs.Find(effect => effect.m_numFaces == numFaces);

    public float GetEffectiveness() => m_effectiveness?.m_value ?? 0;
}

/// <summary>The factor for a combat die's strength or, on a board die, the number itself.</summary>
public sealed class DieFaceEffectiveness : PolymorphicObject
{
    public float m_value;
}

/// <summary>The visual effect of a face on dice of a certain size.</summary>
public sealed class DieFaceActionFX : AutoPropertyBase
{
    public int m_numFaces;
    [TemplateIDField] public int m_dieFaceVfxTID;
}
