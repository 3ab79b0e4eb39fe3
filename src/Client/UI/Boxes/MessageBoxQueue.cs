namespace MORV.Client;

/// <summary>Boxes that were opened while another one was waiting for an answer. They are shown one after the other.</summary>
internal static class MessageBoxQueue
{
    private static readonly List<MessageBox> sm_boxes = [];

    static MessageBoxQueue() => AppStatics.OnReset(sm_boxes.Clear);

    public static IReadOnlyList<MessageBox> All => sm_boxes;

    public static void Add(MessageBox box)
    {
        sm_boxes.Add(box);
        if (sm_boxes.Count == 1)
            Runnable.Run(ShowAll(), nameof(MessageBoxQueue));
    }

    /// <returns>False if the box wasn't waiting.</returns>
    public static bool Remove(MessageBox? box)
    {
        if (box is null || !sm_boxes.Remove(box))
            return false;

        // It was never opened, so it can't be closed.
        box.Owner.IsActive = false;
        return true;
    }

    private static IEnumerator ShowAll()
    {
        while (sm_boxes.Count > 0)
        {
            yield return null;
            sm_boxes.FindAll(static box => box.IsObsolete).ForEach(static box => Remove(box));
            if (sm_boxes is not [var next, ..] || MessageBox.Topmost is not null)
                continue;
            sm_boxes.Remove(next);
            UIManager.Instance.Show(next.Owner.GetAbove<UIScreen>()!);
        }
    }
}
