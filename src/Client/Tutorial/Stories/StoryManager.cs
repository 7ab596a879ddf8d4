using System;
using System.Collections;
using System.Linq;
using Engine;
using Mobu.Tutorial;
using UIManagement;

namespace Mobu;

/// <summary>Plays the stories that are due. One is due once, on its screen, for who holds exactly one of its item.</summary>
public class StoryManager : Component
{
    private static UserFeatureMarkerData Markers => Locators.DataSystem.Get<UserFeatureMarkerData>();

    /// <summary>Opens the story when home has time for it.</summary>
    public static void ShowStory(string storyId, Action<string, bool> onFinished) =>
        HomeJobSystem.AddJob(JobShowStory(storyId, onFinished), HomeJobPriority.ShowStory);

    /// <param name="onFinished">Gets the story and whether the player skipped it.</param>
    public static IEnumerator JobShowStory(string storyId, Action<string, bool> onFinished)
    {
        if (!Locators.DataSystem.Get<StoryStepInfos>().Any(step => step.storyId == storyId))
        {
            SetStoryViewed(storyId);
            SkipStory(storyId);
            onFinished?.Invoke(storyId, false);
            yield break;
        }
        var isFinished = false;
        UIManager.Open(UINames.Home.Story, new StoryView.ViewData
        {
            storyId = storyId,
            onHidden = (id, skipped) =>
            {
                isFinished = true;
                SetStoryViewed(id);
                onFinished?.Invoke(id, skipped);
            },
        });
        yield return new WaitUntil(() => isFinished);
    }

    public static void SkipStory(string storyId) => GameServerAPI.Dispatch(FluxActions.CompleteStory(storyId));

    /// <summary>The item stays with the player, so this device remembers what he has seen.</summary>
    public static void SetStoryViewed(string storyId)
    {
        Markers.viewedFeatureIds.Add(MarkOf(storyId));
        Markers.MarkDirty();
    }

    public static bool HasSeen(string storyId) => Markers.viewedFeatureIds.Contains(MarkOf(storyId));

    public static BaseUIView GetCurrentUI() => TopView.Find();

    public static string GetCurrentUIName() => GetCurrentUI() is { } view and not StoryView ? TopView.NameOf(view.Owner) : null;

    /// <returns>Whether a story will be shown.</returns>
    public bool Check()
    {
        var page = GetCurrentUIName();
        if (string.IsNullOrEmpty(page) || Locators.DataSystem.Get<StoryInfos>().FirstOrDefault(story => IsDue(story, page)) is not { } due)
        {
            return false;
        }
        if (HttpConstants.Current.common.skipStory)
        {
            SkipStory(due.id);
            return false;
        }
        HomeJobSystem.AddJob(ShowIfDue(due), HomeJobPriority.ShowStory, onePerPriority: true);
        return true;
    }

    protected override void Start()
    {
        UIManager.onUIVisibleChanged += OnUIChange;
        WhenGone(() => UIManager.onUIVisibleChanged -= OnUIChange);
        GameServerAPI.On<UserItemsData>(this, OnUserItemsChanged);
        Check();
    }

    private void OnUIChange(BaseLayerView layer, BaseUIView view, UIMotion motion) => Check();

    private void OnUserItemsChanged(UserItemsData before, UserItemsData after) => Check();

    private static bool IsDue(StoryInfo story, string page) =>
        !string.IsNullOrEmpty(story.itemId) && story.page == page && GameServerAPI.UserItems.SafeFind(story.itemId).quantity == 1 && !HasSeen(story.id);

    /// <summary>While it waited for its turn a tutorial may have told it, or the player may have left its screen.</summary>
    private static IEnumerator ShowIfDue(StoryInfo story)
    {
        if (IsDue(story, GetCurrentUIName()))
        {
            yield return JobShowStory(story.id, null);
        }
    }

    private static string MarkOf(string storyId) => "story_" + storyId;
}
