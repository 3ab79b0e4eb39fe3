namespace MORV.Client;

/// <summary>Before the login: has the service look at the save, and lets the player decide about one that is lost.</summary>
public static class SaveCheck
{
    /// <summary>Ends when the save is good to play on. Without an answer it asks again: the login might begin a new game.</summary>
    public static IEnumerator Run()
    {
        var wish = SaveReport.CHECK;
        while (true)
        {
            using var request = Ask(wish);
            yield return request;
            SerializerBridge.TryFromJson(request.Text, out SaveReport? report);
            if (report is { Fault: SaveFault.None })
                yield break;

            string? chosen = null;
            if (report is null)
                MessageBox.NetworkRetryQuit("START_NO_CONNECTION", () => chosen = SaveReport.CHECK);
            else if (report.IsLost)
                SaveFaultBoxes.OfferChoices(report, choice => chosen = choice);
            else
                SaveFaultBoxes.Tell(report.Fault, () => chosen = SaveReport.CHECK);
            yield return Wait.Until(() => chosen is not null);

            wish = chosen!;
            if (wish == SaveReport.BEGIN_ANEW)
            {
                // The profile whose options the device holds is gone: there is nothing to choose.
                LoginIDs.CID = "";
                PersistManager.Instance.SuppressConflictWarning = true;
            }
            yield return Reachability.Check();
        }
    }

    /// <summary>The answer is a <see cref="SaveReport"/>.</summary>
    /// <param name="wish">One of those that it names.</param>
    public static WWWManager.Request Ask(string wish) => WWWManager.RequestContents(
        $"{ClientConfig.Instance.Get("ServiceURL")}/{SaveReport.ROUTE}/{wish}",
        WebForms.Of((SaveReport.DEVICE_ID_FIELD, OS.GetDeviceId()), (SaveReport.HAS_PLAYED_FIELD, $"{LoginIDs.CID.Length > 0}")));
}
