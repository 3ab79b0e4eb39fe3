namespace MORV.Client;

public static class Image_Extension
{
    /// <summary>Animates the fill amount. An image that isn't visible changes at once.</summary>
    /// <param name="wrap">Whether an amount above 1 fills the image completely, empties it and continues, once for each whole.</param>
    /// <returns>Null if it is already complete.</returns>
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
            var start = bar.Fill;
            var wraps = 0;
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
                    wraps = wraps + 1;
                    fill = fill - 1;
                }
                bar.Fill = fill;
                onFillUpdate?.Invoke(fill);
                yield return Wait.Frame;
            }
            onComplete?.Invoke();
        }
    }
}
