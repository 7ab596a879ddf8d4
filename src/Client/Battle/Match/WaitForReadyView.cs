using System.Collections;
using System.Globalization;
using Engine;
using Mobu;
using UIManagement;

/// <summary>The player is in the battle before his opponent, and sees how long he may have to wait.</summary>
public class WaitForReadyView : BaseUIView
{
    private const int Minute = 60;

    public Label tmpTitle;
    public Label tmpDescription;
    public Label tmpTimer;
    [NotInTemplate] public ViewData viewData;

    public class ViewData
    {
        /// <summary>In seconds.</summary>
        public int timeout;
        public Action onTimeout;

        /// <summary>An opponent who doesn't come has lost.</summary>
        public bool isForRank;
    }

    public override Opening Opening => new(LayerType.Toast, Shade: .8f);

    protected override void OnBeforeShow(object initData)
    {
        viewData = initData as ViewData;
        tmpTitle.SafeText(I2L.wait_for_ready_title);
        tmpDescription.SafeText(viewData is { isForRank: true } ? I2L.SafeGet("wait_for_ready_ranked") : I2L.wait_for_ready_message);
    }

    protected override void OnShown() => Run(CountDown());

    private IEnumerator CountDown()
    {
        for (var left = viewData?.timeout ?? 0; left >= 1; left--)
        {
            tmpTimer.SafeText(string.Format(CultureInfo.InvariantCulture, "{0:D2}:{1:D2}", left / Minute, left % Minute));
            yield return new WaitRealSeconds(1);
        }
        yield return new WaitRealSeconds(1);
        viewData?.onTimeout?.Invoke();
    }
}
