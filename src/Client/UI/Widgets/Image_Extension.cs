namespace MORV.Client;

public static class Image_Extension
{
    /// <summary>Eases the fill to an amount. An image that can't be seen takes it at once.</summary>
    /// <param name="wrap">An amount above 1 fills the image, empties it and goes on, once for each whole.</param>
    /// <returns>Null: it is over already.</returns>
    public static Routine? FillOverTime(
        this Image? image, float fillAmt, float seconds, bool wrap = false, Action? onFull = null, Action? onComplete = null,
        Action<float>? onFillUpdate = null)
    {
        if (image.Alive() && image.Fill != fillAmt)
        {
            if (image.IsLive && seconds > 0)
                return image.StartRoutine(Fill(image));
            if (fillAmt >= 1)
                onFull?.Invoke();
            image.Fill = fillAmt;
        }
        onComplete?.Invoke();
        return null;

        IEnumerator Fill(Image bar)
        {
            var (start, wraps) = (bar.Fill, 0);
            for (var elapsed = 0f; elapsed < seconds;)
            {
                elapsed += Clock.Delta;
                var fill = Smooth.Step(start, fillAmt, elapsed / seconds) - wraps;
                if (fill >= 1 && fillAmt >= 1)
                {
                    onFull?.Invoke();
                    if (!wrap)
                    {
                        bar.Fill = fillAmt;
                        break;
                    }
                    (wraps, fill) = (wraps + 1, fill - 1);
                }
                bar.Fill = fill;
                onFillUpdate?.Invoke(fill);
                yield return Wait.Frame;
            }
            onComplete?.Invoke();
        }
    }
}
