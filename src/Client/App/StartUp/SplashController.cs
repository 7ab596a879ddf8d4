using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>
/// The first scene: it takes the program from nothing to home. Logging out, maintenance and updates lead back here, and all
/// of it runs again.
/// </summary>
public partial class SplashController : Component
{
    private const float DoubleTap = 1;

    public static bool started { get; private set; }

    public InitBaseSystemsJob baseSystemsJob = new();
    public Label versionText;
    public Graphic imgDarkOverlay;

    private InstallerView _installerView;
    private double _lastTimeTap = double.NegativeInfinity;
    private int _numberTap;

    /// <summary>A second press within a second leaves the game.</summary>
    public void ListenerEscapeKey()
    {
        _numberTap = Time.RealNow - _lastTimeTap < DoubleTap ? _numberTap + 1 : 1;
        _lastTimeTap = Time.RealNow;
        if (_numberTap > 1)
        {
            Main.Quit();
            return;
        }
        UIManager.Open(UINames.Dialog.ToastMessage, new ToastMessageViewData { msg = I2L.press_again_to_exit });
    }

    protected override void Created()
    {
        imgDarkOverlay.Color = Color.Black;
        started = true;
    }

    protected override void Start()
    {
        // Views outlive scenes: those of a player who has logged out would go on asking for his data.
        UIManager.HideAllButSystem(isDestroy: true);
        versionText.SafeText($"Ver. {GlobalFlags.BuildVersion}-{BuildNumber.build}");
        UIManager.Open(UINames.Dialog.InstallerView, onShown: view => _installerView = (InstallerView)view);
        _installerView.description = _installerView.title = _installerView.size = "";
        var jobs = CreateJobs();
        jobs.OnProgressed += (_, progress) => _installerView.Percentage = progress;
        jobs.OnComplete += _ =>
        {
            _installerView.OrNull()?.Hide();
            SignalHub.Emit(new EndLoadingSignal());
        };
        jobs.Start();
    }

    protected override void Update()
    {
        if (Input.IsPressed(Key.Escape) && !GameKeyController.IsTaken(GameKeyActionType.Back, Key.Escape))
        {
            ListenerEscapeKey();
        }
    }

    /// <summary>Groups start their members in order: the store that the configuration needs is made just before it.</summary>
    private SequenceJobs CreateJobs() => new("MainJobs",
        new InitTelemetryJob(),
        new ParallelJobs(
            baseSystemsJob,
            new FetchRemoteConfigJob(required: true),
            new InitDataSystemJob(),
            new FadeSplashSceneJob(imgDarkOverlay)),
        new LambdaJob(InitAnalyticOnOpenApp),
        new CheckMaintenanceJob(),
        new CheckForceUpdateJob(),
        new FetchRemoteDataJob(),
        new InitL10NSystem(),
        new ParallelJobs(
            new SequenceJobs("UserDataJobs",
                new CheckHUBAccessTokenJob(),
                new WaitForInitGameServerAPIJob(),
                new AutoLoginJob(AutoLogin, () => isGotProfile),
                StartJobs.LoadPlayer()),
            StartJobs.LoadLooks()),
        new InitRoguelikeJob(),
        new ShowIDFAConsentDialog(),
        new LoadHomeSceneJob());

    private static void InitAnalyticOnOpenApp()
    {
        var analytic = HttpConstants.Current.analytic;
        if (!string.IsNullOrEmpty(analytic.postUrl) && !string.IsNullOrEmpty(analytic.apiKey))
        {
            global::Analytic.AnalyticManager.instance.StartSession();
        }
        // Statistics only take notice of what happens in a session.
        SignalHub.Emit(new AppOpenSignal());
    }
}
