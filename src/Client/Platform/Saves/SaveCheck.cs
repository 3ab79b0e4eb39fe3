namespace MORV.Client;

/// <summary>Makes the service check the save before the login, and lets the player decide what to do if it is lost.</summary>
public static class SaveCheck
{
    /// <summary>
    /// Runs until the save can be used. If there is no response, the player can only retry or quit, because a login could otherwise start a
    /// new game.
    /// </summary>
    public static IEnumerator Run()
    {
        var action = SaveReport.CHECK;
        while (true)
        {
            using var request = Ask(action);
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

            action = chosen!;
            if (action == SaveReport.BEGIN_ANEW)
            {
                // The old profile is gone, so the player must not be asked to choose between it and the new one.
                LoginIDs.CID = "";
                PersistManager.Instance.SuppressConflictWarning = true;
            }
            yield return Reachability.Check();
        }
    }

    /// <summary>Sends a request that is answered with a <see cref="SaveReport"/>.</summary>
    /// <param name="action">One of the requests that <see cref="SaveReport"/> defines.</param>
    public static WWWManager.Request Ask(string action) => WWWManager.RequestContents(
        $"{ClientConfig.Instance.Get("ServiceURL")}/{SaveReport.ROUTE}/{action}",
        WebForms.Of((SaveReport.DEVICE_ID_FIELD, OS.GetDeviceId()), (SaveReport.HAS_PLAYED_FIELD, $"{LoginIDs.CID.Length > 0}")));
}
