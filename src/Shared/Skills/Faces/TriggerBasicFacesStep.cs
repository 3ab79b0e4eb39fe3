namespace MORV.Shared;

/// <summary>
/// Executes the actions of the dice that show a basic face, one after another. On a screen, this happens when a die's effect reaches its
/// target. Even if a later effect is faster, the order is always that of the dice, so that a replay draws the same random numbers.
/// </summary>
public sealed class TriggerBasicFacesStep : SkillSequenceStep
{
    public override bool ShouldSimulate => true;

    public override void Init(SkillSequenceStepPlayer player)
    {
        player.Combat.Log?.Invoke("Initializing TriggerBasicFacesStep");
    }

    public override StepResult Execute(SkillSequenceStepPlayer player, SkillSequenceInstance sequence)
    {
        if (player.GetStepData<BasicFaceAnimation>(this) is { } running)
            return running.Update() ? StepResult.Succeeded : StepResult.InProgress;

        var participant = player.Participant;
        if (participant.GetDataByType<BasicFaceRollEventData>() == null
            || participant.GetDataByType<DieRollOutcomeSet>() is not { } roll)
        {
            return StepResult.Succeeded;
        }
        if (player.CurrentTargets == null)
            return StepResult.Failed;
        player.Combat.Log?.Invoke("Outcomes: " + roll.GenerateDebugString(player.Session.Loader));

        using var faces = PooledList<DieRollOutcome>.Rent();
        FindBasicFaces(roll, player.Session.GameSettings.BasicFaces, faces.Items);
        if (player.IsSimulated)
        {
            foreach (var face in faces.Items)
                RunFace(player, face);
            return StepResult.Succeeded;
        }

        player.SetStepData(this, new BasicFaceAnimation(player, [.. faces.Items]));
        return StepResult.InProgress;
    }

    /// <summary>Executes the actions of a face, regardless of their chances. They use the value of the active outcome.</summary>
    internal static void RunFace(SkillSequenceStepPlayer player, DieRollOutcome face)
    {
        if (face.ActionTriggered)
            return;

        face.ActionTriggered = true;
        if (player.CurrentTargets is not { HasDiceTargets: true }
            || DieFaceDescriptor.GetSkillActions(player.Session, face.FaceTypeTID) is not { } actions)
        {
            return;
        }

        face.IsActiveOutcome = true;
        foreach (var action in actions)
            action.Execute(player);
        face.IsActiveOutcome = false;
    }

    private static void FindBasicFaces(DieRollOutcomeSet roll, IReadOnlyList<int> basicFaces, List<DieRollOutcome> faces)
    {
        for (var index = 0; index < roll.NumOutcomes; index++)
        {
            if (roll.GetOutcomeForDieIndex(index)?.DieInstance is { } die
                && roll.GetBasicFaceOutcomeForDieInstance(die) is { } face && basicFaces.Contains(face.FaceTypeTID))
            {
                faces.Add(face);
            }
        }
    }
}
