namespace Platform.Privacy;

/// <summary>
/// Asks the questions that privacy laws require before advertisements are shown. No such law applies to this game, so nothing is asked.
/// </summary>
public class PrivacySettingsManager : MonoSingleton<PrivacySettingsManager>
{
    /// <summary>Null if this law doesn't apply here. The same goes for <see cref="CCPA"/> and <see cref="GDPR"/>.</summary>
    public COPPAPrivacySettings? COPPA { get; private set; }

    public CCPAPrivacySettings? CCPA { get; private set; }

    public GDPRPrivacySettings? GDPR { get; private set; }

    /// <summary>Asks for each law's consent, one after another.</summary>
    public void RequestConsent(Action onComplete) => RequestConsentGDPR(gdpr =>
    {
        GDPR = gdpr;
        RequestConsentCCPA(ccpa =>
        {
            CCPA = ccpa;
            RequestConsentCOPPA(coppa =>
            {
                COPPA = coppa;
                onComplete();
            });
        });
    });

    protected virtual void RequestConsentGDPR(Action<GDPRPrivacySettings?> onComplete) => onComplete(null);

    protected virtual void RequestConsentCCPA(Action<CCPAPrivacySettings?> onComplete) => onComplete(null);

    protected virtual void RequestConsentCOPPA(Action<COPPAPrivacySettings?> onComplete) => onComplete(null);
}
