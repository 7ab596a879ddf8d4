/*
 * Steps through the entries of one story in list order and reports the end to the server before
 * closing. OnBeforeShow picks the steps whose storyId matches the view data, OnShown starts the
 * first, and each Next shows one more; SkipTyping decides whether a press completes the text or
 * calls Next. The last step also starts a timed ending. Endings meet in CompleteStoryAndHide, and
 * OnHided then hands the story's id and the skipped flag to onHidden.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Plays a story: pictures, one or two speakers, and their words, written letter by letter.</summary>
public partial class StoryView : BaseUIView
{
    private const float LastPageSeconds = 3;

    public SceneObject backgroundParent;
    public Image background;
    public AspectFitter ratioFitter;
    public SceneObject buttonSkip;
    public SceneObject messageBox;
    public SceneObject leftAvatar;
    public SceneObject rightAvatar;
    public Label tmpLeftName;
    public Label tmpRightName;
    public TypingTextMesh tmpLeftMessage;
    public TypingTextMesh tmpMidMessage;
    public TypingTextMesh tmpRightMessage;

    /// <summary>They show that the page can be turned.</summary>
    public SceneObject corner;
    public SceneObject midCorner;

    private readonly List<SceneObject> _listLeftAvatars = [];
    private readonly List<SceneObject> _listRightAvatars = [];
    private readonly Dictionary<string, SceneObject> _backgrounds = [];
    private List<StoryStepInfo> _stories = [];
    private ViewData _viewData;
    private int _index = -1;
    private bool _skipped;
    private bool _isEnding;

    /// <summary>Hardly any shade, so that nothing shines through before the first picture is there.</summary>
    public override Opening Opening => new(LayerType.Sytem, Shade: .01f);

    private IEnumerable<TypingTextMesh> Messages => [tmpLeftMessage, tmpMidMessage, tmpRightMessage];

    /// <summary>
    /// The first of left, middle and right whose object is active, or null while none is; then
    /// SkipTyping does nothing and the corners stay hidden.
    /// </summary>
    private TypingTextMesh ShownMessage => Messages.FirstOrDefault(message => message.Owner.ActiveInHierarchy);

    private bool IsLast => _index == _stories.Count - 1;

    public void Next()
    {
        _index++;
        // A story without steps ends here at once: the index goes from -1 to 0, which already
        // equals the count.
        if (_index >= _stories.Count)
        {
            CompleteStoryAndHide();
            return;
        }
        var step = _stories[_index];
        ShowBackground(step.background);
        ShowWords(step);
        ShowSpeakers(leftAvatar, step.GetLeftAvatars(), _listLeftAvatars, -1);
        ShowSpeakers(rightAvatar, step.GetRightAvatars(), _listRightAvatars, 1);
        buttonSkip.SafeActive(!IsLast);
        if (IsLast)
        {
            Run(EndSoon());
        }
        else
        {
            // A next step surely exists here, since the last one took the other branch.
            LoadAhead(_stories[_index + 1]);
        }
    }

    /// <summary>Completes what is being written, or turns the page.</summary>
    public void SkipTyping()
    {
        if (ShownMessage is not { } message)
        {
            return;
        }
        if (message.isTyping)
        {
            message.CompleteText();
        }
        else
        {
            Next();
        }
    }

    public void OnClickSkip()
    {
        _skipped = true;
        CompleteStoryAndHide();
    }

    protected override void OnBeforeShow(object initData)
    {
        // Without view data the id is null and there is no onHidden to call.
        _viewData = initData as ViewData ?? new ViewData();
        (_skipped, _isEnding, _index) = (false, false, -1);
        _stories = Locators.DataSystem.Get<StoryStepInfos>().Where(step => step.storyId == _viewData.storyId).ToList();
    }

    protected override void OnShown()
    {
        _index = -1;
        Next();
    }

    protected override void OnHided() => _viewData.onHidden?.Invoke(_viewData.storyId, _skipped);

    protected override void Update()
    {
        // In a lesson keys press no button; the page turns all the same.
        if (Tutorial.TutorialManager.TakesKeys && Input.IsReleased(Key.Return) && !Selection.HasUsed(Key.Return))
        {
            SkipTyping();
        }

        // On the last step the corners stay hidden even after typing, because no further page
        // follows.
        var canBeTurned = !IsLast && ShownMessage is { isTyping: false };
        corner.SafeActive(canBeTurned);
        midCorner.SafeActive(canBeTurned);
    }

    private void CompleteStoryAndHide()
    {
        // The skip button, the timed ending and a turn past the last step can all lead here; the
        // flag lets only the first of them send the request.
        if (_isEnding)
        {
            return;
        }
        _isEnding = true;
        // Stops a waiting EndSoon, so that it can't fire while the request is under way.
        StopRoutines();
        var tag = viewProperty.Name;
        UIManager.ShowLoading(tag);
        GameServerAPI.Dispatch(FluxActions.CompleteStory(_viewData.storyId), _ =>
        {
            UIManager.HideLoading(tag);
            Hide();
        });
    }

    /// <summary>Nobody loses the last words while they are still being written.</summary>
    private IEnumerator EndSoon()
    {
        // Also passes when no message is shown, so a last step without words only waits the fixed
        // seconds.
        yield return new WaitUntil(() => ShownMessage is not { isTyping: true });
        yield return new WaitSeconds(LastPageSeconds);
        OnClickSkip();
    }

    public sealed class ViewData
    {
        public string storyId;
        public Action<string, bool> onHidden;
    }
}
