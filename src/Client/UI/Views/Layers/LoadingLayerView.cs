/*
 * Shows waiting signs for callers that each give a tag, and keeps one entry per call until it is
 * hidden. Show adds the entry and hands the turning icon to the new sign through Join. Hide takes
 * the entry out at once but closes the sign after HideDelay, and Leave then gives the icon back to
 * the newest sign left. OnHided cleans up after signs that close in another way. _viewByTags says
 * who still waits, _showedViews which signs may carry the icon.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement.Helper;

namespace UIManagement;

/// <summary>The waiting signs, by tag. Only the newest is seen.</summary>
public class LoadingLayerView : BaseLayerView
{
    private const string STR_LOADING_INFINITY = "STR_LOADING_INFINITY";
    private const float HideDelay = .1f;

    /// <summary>
    /// Holds one entry per Show, so a tag shown twice needs two calls of Hide, and the newest entry
    /// goes first.
    /// </summary>
    private readonly List<(string Tag, BaseUIView View)> _viewByTags = [];
    private readonly List<BaseUIView> _showedViews = [];
    private string _lastedTag;

    public BaseUIView Show(string refTag, float timeOutDuration, Action<BaseUIView> onCompleteAction)
    {
        var tag = string.IsNullOrEmpty(refTag) ? STR_LOADING_INFINITY : refTag;
        var name = uiResources.GetLoadingViewName();
        var view = ListOf(name).FirstOrDefault(idle => !idle.IsOpen)
            ?? Create(name, uiResources.GetViewPrefab(name));
        if (view == null)
        {
            return null;
        }
        _viewByTags.Add((tag, view));
        Join(view);
        view.Get<SystemLoadingView>()?.Init(timeOutDuration, onCompleteAction);
        _lastedTag = tag;
        return Present(view, name, ViewTransitionType.Active, null, null, LayerQueueType.FreezeLayer, .01f, false, null);
    }

    public void Hide(string refTag)
    {
        var tag = string.IsNullOrEmpty(refTag) ? STR_LOADING_INFINITY : refTag;
        var index = _viewByTags.FindLastIndex(entry => entry.Tag == tag);
        if (index >= 0)
        {
            var view = _viewByTags[index].View;
            _viewByTags.RemoveAt(index);
            // Runs on Mobu.Runner and not on this layer, since ReCheckVision may switch the
            // layer's Owner off once no entry is left.
            Mobu.Runner.StartCoroutine(HideLater(view));
        }
        CheckNextStack();
    }

    public override void OnHided(BaseUIView view)
    {
        // Finds nothing after Hide, which has already taken the entry out.
        var index = _viewByTags.FindLastIndex(entry => entry.View == view);
        if (index >= 0)
        {
            _viewByTags.RemoveAt(index);
        }
        Leave(view);
        CheckNextStack();
        base.OnHided(view);
    }

    public override void ReCheckVision(bool recheckCurrentView = false)
    {
        if (recheckCurrentView)
        {
            ForceCheckCurrentView();
        }
        Owner.Active = _viewByTags.Count > 0 && !CurrentView.IsMissing();
    }

    /// <summary>
    /// Signs shown later then start with a fresh waiting time and angle 0, and Leave does nothing
    /// for the earlier ones.
    /// </summary>
    protected override void Disabled() => _showedViews.Clear();

    private IEnumerator HideLater(BaseUIView view)
    {
        yield return new WaitRealSeconds(HideDelay);
        // It may have given up meanwhile, and turn for somebody else by now.
        if (view.IsMissing() || _viewByTags.Any(entry => entry.View == view))
        {
            yield break;
        }
        view.HideAndDestroy(ViewTransitionType.FadeOut);
        Leave(view);
        if (_viewByTags.Count == 0)
        {
            // Nobody waits until the sign has faded.
            fader.Hide();
        }
    }

    /// <summary>The new sign goes on turning where the last one was.</summary>
    private void Join(BaseUIView view)
    {
        // Looked up before the new sign is added, or it would find itself. WaitsSince is passed
        // on: signs shown at 10 s and 12 s both count from 10.
        var last = _showedViews.LastOrDefault(shown => !shown.IsMissing())?.Get<SystemLoadingView>();
        last?.ShowIcon(false);
        _showedViews.Add(view);
        if (view.Get<SystemLoadingView>() is { } next)
        {
            next.WaitsSince = last?.WaitsSince ?? Time.RealNow;
            next.ShowIcon(true);
            next.SetRotateAngle(last?.RotateAngle ?? 0);
        }
    }

    private void Leave(BaseUIView view)
    {
        if (!_showedViews.Remove(view))
        {
            return;
        }
        var next = _showedViews.LastOrDefault(shown => !shown.IsMissing())?.Get<SystemLoadingView>();
        next?.ShowIcon(true);
        next?.SetRotateAngle(view.Get<SystemLoadingView>()?.RotateAngle ?? 0);
    }

    private void CheckNextStack()
    {
        var index = _viewByTags.FindLastIndex(entry => entry.Tag == _lastedTag);
        if (index >= 0)
        {
            _viewByTags[index].View.Show(ViewTransitionType.Active);
        }
    }
}
