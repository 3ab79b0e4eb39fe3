using Platform.Login;

namespace MORV.Tests;

internal sealed class LoginLines : ConsoleLines
{
    public override IReadOnlyList<string> EndTheGame => ["Logout"];

    public override IEnumerable<ConsoleLine> Lines(GameRig game)
    {
        var cid = LoginIDs.CID;
        return
        [
            new("LoginToAuthenticator facebook", Says: "Unknown authenticator type: facebook"),
            new("LoginToAuthenticator -1", Says: "Unknown authenticator type: -1"),
            new("LoginToAuthenticator ap_steam", Says: "cannot be used on this platform"),
            new("LoginToAuthenticator ap_anon", () => LoginIDs.CID == cid),
            new("RequestAccountLinkCode", Says: "] Expires in: 00:10:00"),
            new("LinkAccountWithCode \"\"", Says: "Cannot link accounts with empty code"),
            new("LinkAccountWithCode ABCDEFGHJKLMNPQR", () => LoginIDs.CID == cid, "Failed to apply link account code.  Error: "),
            new("RemoveAllAuthenticators", Says: "Finished Removing all authenticators"),
            new("Logout", () => LoginIDs.CID == cid),
        ];
    }
}
