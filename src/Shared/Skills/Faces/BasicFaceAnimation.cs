namespace MORV.Shared;

/// <summary>Shows the basic faces of a roll: each die lights up, and then an effect flies from it to the dice targets.</summary>
internal sealed class BasicFaceAnimation
{
    private readonly SkillSequenceStepPlayer m_player;
    private readonly List<DieRollOutcome> m_faces;
    private int m_flown;

    public BasicFaceAnimation(SkillSequenceStepPlayer player, List<DieRollOutcome> faces)
    {
        m_player = player;
        m_faces = faces;

        var settings = player.Settings;
        foreach (var (index, face) in faces.Index())
        {
            face.StartTime = player.CurrExecutionTime + settings.m_timeBetweenEachBasicFaceStart * index;
            face.ActionTime = face.StartTime + settings.m_timeBetweenBasicFaceStartAndAbsorbStart;
            face.ReactionTime = face.StartTime + settings.m_timeFromBasicFaceStartToTargetReaction;
        }
    }

    /// <returns>Whether the actions of all faces have been executed and their effects have ended.</returns>
    public bool Update()
    {
        var now = m_player.CurrExecutionTime;
        foreach (var face in m_faces)
        {
            if (!face.StartTriggered && face.StartTime <= now)
                LightUp(face);
        }
        while (m_flown < m_faces.Count && m_faces[m_flown].ActionTime <= now)
            Fly(m_flown++);

        if (m_flown < m_faces.Count || m_faces.Exists(face => Shown(face)?.VFXAreActive() == true))
            return false;

        foreach (var face in m_faces)
        {
            Shown(face)?.CheckForVFXCallback();
            TriggerBasicFacesStep.RunFace(m_player, face);
            if (!m_player.Settings.m_diceImmediatelyFadeOnTrigger)
                Shown(face)?.TriggerFadeOut();
        }
        return true;
    }

    private static IItemPresentation? Shown(DieRollOutcome face) => face.DieInstance?.Presentation;

    private void LightUp(DieRollOutcome face)
    {
        face.StartTriggered = true;
        if (face.DieInstance is not { Presentation: { } shown } die)
            return;

        shown.InitRolledFX(DieFaceDescriptor.GetActionFX(m_player.Session, face.FaceTypeTID, die.NumFaces)?.m_dieFaceVfxTID ?? 0);
        shown.TriggerFaceFXAndText(face);
        if (m_player.Settings.m_diceImmediatelyFadeOnTrigger)
            shown.TriggerFadeOut();
    }

    private void Fly(int index)
    {
        foreach (var target in new TargetEnumerable(m_player.CurrentTargets, CombatTargetSelectionFlags.DiceTargets))
        {
            if (Shown(m_faces[index]) is { } shown)
                shown.TriggerAbsorbFX(target, () => Arrive(index, target));
            else
                Arrive(index, target);
        }
    }

    private void Arrive(int index, CombatantInstance target)
    {
        foreach (var face in m_faces.Take(index + 1))
            TriggerBasicFacesStep.RunFace(m_player, face);

        var actions = DieFaceDescriptor.GetSkillActions(m_player.Session, m_faces[index].FaceTypeTID);
        if (actions?.Exists(action => action is DamageSkillAction) == true)
            target.Visual?.PlayDiceHit();
    }
}
