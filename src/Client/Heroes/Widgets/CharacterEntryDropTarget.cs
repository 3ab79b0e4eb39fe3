namespace MORV.Client;

/// <summary>A place on a screen where a hero's entry can be put.</summary>
public sealed class CharacterEntryDropTarget : Component
{
    private const string SHAKE_BOOL_NAME = "bShake";

    [FromLayout] private readonly Animator? m_animator;

    private int m_index;

    public int Index { get => m_index; set => m_index = value; }

    /// <summary>Shakes the place until it is called with false.</summary>
    public void Shake(bool value) => UIUtils.SetBool(m_animator, SHAKE_BOOL_NAME, value);
}
