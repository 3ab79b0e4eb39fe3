using System.Text.RegularExpressions;

namespace MORV.Client;

/// <summary>Tells the player what is wrong with the save, and offers solutions.</summary>
public static class SaveFaultBoxes
{
    private const string ICON = "chest";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(SaveFaultBoxes));

    /// <summary>How many message boxes were answered, and how many were shown. All requests that fail at the same time share one box.</summary>
    private static int sm_answered, sm_shown;

    static SaveFaultBoxes() => AppStatics.OnReset(() =>
    {
        sm_answered = 0;
        sm_shown = 0;
    });

    private static ButtonConfig Quit => new("SAVE_QUIT", App.Current.Quit) { Style = "secondary" };

    /// <summary>Called if the service couldn't carry out a request. Waits until the player wants to send it again.</summary>
    public static IEnumerator WaitForRetry(SaveFault fault)
    {
        if (sm_shown == sm_answered)
        {
            sm_shown++;
            if (new SaveReport(fault).IsLost)
            {
                // If several games share the service, only the one whose data folder it uses may decide what happens to the save.
                using var request = SaveCheck.Ask(SaveReport.CHECK);
                yield return request;
                if (SerializerBridge.TryFromJson(request.Text, out SaveReport? report) && report is { Fault: SaveFault.OwnerMustChoose })
                    fault = report.Fault;
            }

            // If another game decides, retrying isn't offered: this game's data may be newer than the restored copy, so it has to be restarted.
            Tell(fault, fault == SaveFault.OwnerMustChoose ? null : () => sm_answered++);
        }
        var box = sm_shown;
        yield return Wait.Until(() => sm_answered >= box);
    }

    /// <param name="retry">Null if retrying can't help. Even if not null, it is only offered for errors that may pass.</param>
    public static void Tell(SaveFault fault, Action? retry)
    {
        sm_log.Warning($"The save can't be used: {fault}");
        var (text, mayPass) = fault switch
        {
            SaveFault.DiskFull => (new LocalizationText("SAVE_DISK_FULL"), true),
            SaveFault.FolderNotWritable => (new("SAVE_NOT_WRITABLE"), true),
            SaveFault.AlreadyRunning => (new("SAVE_ALREADY_RUNNING"), true),
            SaveFault.OwnerMustChoose => (new("SAVE_OWNER_MUST_CHOOSE"), true),
            SaveFault.FromNewerGame => (new("SAVE_FROM_NEWER_GAME"), false),
            SaveFault.NotUnderstood => (new("SAVE_NOT_UNDERSTOOD"), false),
            _ => (new("SAVE_DAMAGED_IN_PLAY"), false),
        };
        var named = fault == SaveFault.NotUnderstood ? Path.Combine("service", SaveReport.LOG_FILE) : "";
        var box = MessageBox.Custom(text, WithFolder(named), ICON, mayPass && retry is not null ? [new("UI_RETRY", retry), Quit] : [Quit]);
        box?.OutlastsReload = true;
    }

    /// <param name="choose">Receives one of the requests that <see cref="SaveReport"/> defines.</param>
    public static void OfferChoices(SaveReport report, Action<string> choose)
    {
        sm_log.Warning($"The save can't be used: {report.Fault}");
        LocalizationText text = (report.Fault, report.CopyTime) switch
        {
            (SaveFault.Damaged, null) => new("SAVE_DAMAGED"),
            (SaveFault.Damaged, _) => new("SAVE_DAMAGED_WITH_COPY"),
            (_, null) => new("SAVE_MISSING"),
            _ => new("SAVE_MISSING_WITH_COPY"),
        };
        var made = report.CopyTime is { } time ? Dates.Write(time.ToLocalTime(), "f") : null;
        ButtonConfig first = made is null
            ? new("SAVE_LOOK_AGAIN", () => choose(SaveReport.CHECK))
            : new("SAVE_USE_COPY", () => choose(SaveReport.RESTORE));
        MessageBox.Custom(text, WithFolder("service").AddVerbatim("DATE", made), ICON, first, new("SAVE_BEGIN_ANEW", Confirm), Quit);

        void Confirm() => MessageBox.Custom("SAVE_CONFIRM_ANEW", WithFolder(Path.Combine("service", SaveReport.SET_ASIDE_FOLDER)), ICON,
            new("SAVE_BEGIN_ANEW", () => choose(SaveReport.BEGIN_ANEW)) { Style = "danger" }, new("UI_CANCEL", () => OfferChoices(report, choose)));
    }

    /// <summary>Returns the folder's path. An invisible word joiner after the first slash prevents a line break there.</summary>
    private static MadlibBlock WithFolder(string below) => new MadlibBlock().AddVerbatim(
        "FOLDER", Regex.Replace(Path.Combine(OS.GetStableFilesDirectory(), below), "^/", "/\u2060"));
}
