namespace MORV.Client;

public enum DialogueModelMoveInOutState { Idle, MovingInOut }

/// <summary>One of the five places on a dialogue's stage. Its animator moves the speaker in and out, and changes the light on them.</summary>
public sealed class SpeakerPositionInfo : Component
{
    [FromLayout] private readonly SceneObject m_speakerAnchor = null!;

    private float m_light = 1;

    public SceneObject SpeakerAnchor => m_speakerAnchor;

    public Animator? SpeakerAnimator => Owner.Get<Animator>();

    public DialogueModelMoveInOutState MoveInOutState { get; set; }

    /// <summary>The brightness of the figure, from 0 to 1. Only the animator changes it.</summary>
    public float Light
    {
        get => m_light;
        set
        {
            if (m_light == value)
                return;
            m_light = value;
            Illuminate();
        }
    }

    /// <summary>Applies the brightness. Also called for a figure that has just arrived.</summary>
    public void Illuminate()
    {
        foreach (var part in m_speakerAnchor.All<Image>(inactiveToo: true))
            part.Color = new(m_light, m_light, m_light, 1);
    }

    [AnimatorEvent]
    private void SpeakerMovedInOutComplete() => MoveInOutState = DialogueModelMoveInOutState.Idle;
}
