namespace MORV.Shared;

/// <summary>What one die of a set shows, and how far the battle has played it.</summary>
public sealed class DieRollOutcome
{
    public required ItemInstance DieInstance { get; init; }

    /// <summary>The die's item template.</summary>
    public int TID { get; init; }

    public int DieIndex { get; set; }

    /// <summary>-1 for a forced face that the die doesn't carry.</summary>
    public int FaceIndex { get; init; }

    public int FaceTypeTID { get; init; }
    public float Value { get; init; }

    /// <summary>It was not drawn here.</summary>
    public bool Forced { get; set; }

    public double StartTime { get; set; }
    public double ActionTime { get; set; }
    public double ReactionTime { get; set; }
    public bool IsActiveOutcome { get; set; }
    public bool StartTriggered { get; set; }
    public bool ActionTriggered { get; set; }
    public bool ReactionTriggered { get; set; }

    /// <summary>Null for a die that is no combat die.</summary>
    public CombatDieTypeDescriptor? DieType =>
        field ??= CombatDieTypeComponent.GetDieType(DieInstance.Template, DieInstance.Session);

    public bool ShowsBasicFace => DieType?.IsBasicFace(FaceTypeTID) == true;

    /// <summary>The die made to show a face, whether it carries it or not.</summary>
    public static DieRollOutcome ForFaceType(ItemInstance die, int dieIndex, int faceType) => new()
    {
        DieInstance = die,
        TID = die.Template.TID,
        DieIndex = dieIndex,
        FaceIndex = die.Die!.GetFaceIndex(die, faceType),
        FaceTypeTID = faceType,
        Value = die.Die.GetFaceTypeValue(die, faceType),
        Forced = true,
    };
}
