using System.Collections;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>A talk with the other player, beside the battle, which goes on.</summary>
public class InGameChatView : BaseUIView
{
    private const int LongestMessage = 200;
    private const float SettleStep = .2f;
    private const int SettleSteps = 5;

    public InputField inputField;
    public Button sendButton;
    public Transform messageParent;
    public ScrollRect scrollRect;

    /// <summary>What a line of either side looks like.</summary>
    public SceneObject ownLine;
    public SceneObject otherLine;

    private bool _isAnswer;

    public override Opening Opening => new(LayerType.Popup);

    /// <summary>The server tells both sides, so the own words come back like any others.</summary>
    public void OnSend()
    {
        // Without a line the words wait.
        if (!string.IsNullOrWhiteSpace(inputField.Text) && BattleConnector.instance.IsConnected())
        {
            BattleEvents.Post(new SendDirectMessage(new DirectMessage { ft = DirectMessage.ftChat, dt = inputField.Text }.Write()));
            Clear();
        }
        Run(FocusInput());
    }

    protected override void Created()
    {
        base.Created();
        ownLine.Active = otherLine.Active = false;
        inputField.CharacterLimit = LongestMessage;
        inputField.Changed.Add(text => sendButton.SafeInteractable(!string.IsNullOrWhiteSpace(text)));
        inputField.Submitted.Add(_ => OnSend());
        BattleEvents.On<DirectMessageData>(this, OnReceiveMessage);
    }

    protected override void OnBeforeShow(object initData)
    {
        Clear();
        // The latest words stand at its end.
        scrollRect.VerticalPosition = 0;
        _isAnswer = initData is string;
        if (initData is string firstMessage)
        {
            AddLine(firstMessage, isYour: false);
        }
    }

    protected override void OnShown()
    {
        if (!_isAnswer)
        {
            Run(FocusInput());
        }
    }

    /// <summary>The sheet below a popup catches clicks. Here they belong to the battle, unless another popup lies above.</summary>
    protected override void Update() => layer.fader.raycastTarget = UIManager.GetTopView(LayerType.Popup) != this;

    protected override void OnHided() => layer.fader.raycastTarget = true;

    private void Clear()
    {
        inputField.SetQuietly("");
        sendButton.SafeInteractable(false);
    }

    private void OnReceiveMessage(DirectMessageData news)
    {
        if (IsOpen && DirectMessage.Read(news.message) is { ft: DirectMessage.ftChat } message)
        {
            AddLine(message.dt, news.isLeft);
        }
    }

    private void AddLine(string message, bool isYour)
    {
        var line = (isYour ? ownLine : otherLine).Copy(messageParent.Owner);
        line.Active = true;
        line.GetBelow<Label>().Text = message ?? "";
        if (IsOpen)
        {
            Run(ScrollToBottom());
        }
    }

    /// <summary>The list stays at its end while the new line finds its place.</summary>
    private IEnumerator ScrollToBottom()
    {
        for (var i = 0; i <= SettleSteps; i++)
        {
            yield return null;
            scrollRect.VerticalPosition = 0;
            yield return new WaitRealSeconds(SettleStep);
        }
    }

    private IEnumerator FocusInput()
    {
        yield return new WaitFrames(2);
        Selection.Set(inputField.Owner);
    }
}
