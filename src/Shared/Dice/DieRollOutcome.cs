namespace MORV.Shared;

/// <summary>The result of one die in a set, and how far its effects have been played.</summary>
public sealed class DieRollOutcome
{
    private CombatDieTypeDescriptor? m_dieType;

    public ItemInstance DieInstance { get; private set; } = null!;

    /// <summary>The die's item template.</summary>
    [PublicAPI] public int TID => DieInstance.Template.TID;

    public int DieIndex { get; set; }

    /// <summary>-1 for a forced face that the die doesn't have.</summary>
    public int FaceIndex { get; private set; }

    public int FaceTypeTID { get; private set; }
    public float Value { get; set; }

    /// <summary>Whether the result was set from outside, not drawn at random.</summary>
    public bool Forced { get; set; }

    public double StartTime { get; set; }
    public double ActionTime { get; set; }
    public double ReactionTime { get; set; }
    public bool IsActiveOutcome { get; set; }
    public bool StartTriggered { get; set; }
    public bool ActionTriggered { get; set; }
    public bool ReactionTriggered { get; set; }

    /// <summary>Null if this isn't a combat die.</summary>
    public CombatDieTypeDescriptor? DieType =>
        m_dieType ??= CombatDieTypeComponent.GetDieType(DieInstance.Template, DieInstance.Session);

    public bool ShowsBasicFace => DieType?.IsBasicFace(FaceTypeTID) == true;

    /// <summary>Creates an outcome that shows a certain face, whether the die has it or not.</summary>
    public static DieRollOutcome ForFaceType(ItemInstance die, int dieIndex, int faceType) => new DieRollOutcome()
        .Show(die, dieIndex, die.Die!.GetFaceIndex(die, faceType), faceType, die.Die.GetFaceTypeValue(die, faceType));

    /// <summary>Turns this into a forced outcome that hasn't been played yet.</summary>
    internal DieRollOutcome Show(ItemInstance die, int dieIndex, int faceIndex, int faceType, float value)
    {
        DieInstance = die;
        DieIndex = dieIndex;
        FaceIndex = faceIndex;
        FaceTypeTID = faceType;
        Value = value;
        IsActiveOutcome = StartTriggered = ActionTriggered = ReactionTriggered = false;
        Forced = true;
        m_dieType = null;
        return this;
    }
}
