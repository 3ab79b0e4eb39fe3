namespace MORV.Client;

/// <summary>Fingers on a touch screen.</summary>
public sealed class InputPlatformMobile : InputPlatform
{
    /// <summary>The fingers that were put down on the 3D world. Two fingers on an open screen must not zoom the table beneath it.</summary>
    private readonly List<Pointer> m_fingers = [];

    private bool m_isMultiTouch;

    public override void Update()
    {
        CollectFingers();
        HandleMultiTouch();
        foreach (var (id, position, phase) in m_fingers)
        {
            if (phase == PointerPhase.Began)
                InputSystem.OnTouchDown(id, position);
            else if (phase is PointerPhase.Moved or PointerPhase.Held)
                InputSystem.OnTouchMoved(id, position);
            else
                InputSystem.OnTouchUp(id, position);
        }
    }

    private void CollectFingers()
    {
        m_fingers.Clear();
        for (var i = 0; i < Input.Pointers.Count; i++)
        {
            var pointer = Input.Pointers[i];
            var isInWorld = pointer.Phase == PointerPhase.Began ? !IsOverUI(pointer.Id) : InputSystem.IsTouchActive(pointer.Id);
            if (isInWorld && pointer.Id != InputSystem.STANDARD_TOUCH_ID)
                m_fingers.Add(pointer);
        }
    }

    private void HandleMultiTouch()
    {
        if (m_fingers is [var first, var second, ..])
        {
            if (!m_isMultiTouch)
                InputSystem.OnMultiTouchStart();
            m_isMultiTouch = true;
            InputSystem.OnMultiTouchMoved(first.Position, second.Position);
        }
        else if (m_isMultiTouch)
        {
            m_isMultiTouch = false;
            InputSystem.OnMultiTouchEnded();
        }
    }
}
