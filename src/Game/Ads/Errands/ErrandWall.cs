/*
 * Offers the errand board through the interface of an offer wall. A placement's RequestContent
 * fetches the list in a routine and raises ContentReady; ShowContent then takes that list, opens
 * ErrandBoardPanel with it and raises ContentDismissed when the panel closes. The placements
 * report through the events of the wall that created them.
 */
using System.Collections;
using Game.Account;
using Game.Online.GameServer;
using Game.Ui;

namespace Game.Ads;

/// <summary>The offer wall of the desktop game: a board of errands that the game's own backend keeps and pays.</summary>
public sealed class ErrandWall : IOfferwallSdk
{
    public event Action? ConnectSucceeded;

    /// <summary>
    /// Connect has no way to fail, so subscribers are accepted and dropped.
    /// </summary>
    event Action? IOfferwallSdk.ConnectFailed { add { } remove { } }

    public event Action<IOfferwallPlacement>? ContentReady;

    public event Action<IOfferwallPlacement>? ContentShown;

    public event Action<IOfferwallPlacement>? ContentDismissed;

    public bool IsConnected { get; private set; }

    public void Connect()
    {
        // Set before the event, so that its handlers already find the wall connected.
        IsConnected = true;
        Guard.Raise(ConnectSucceeded);
    }

    /// <summary>Does nothing: the backend knows the player by the token.</summary>
    public void SetUserId(string id) { }

    public IOfferwallPlacement CreatePlacement(string name) => new Board(this, name);

    private sealed class Board(ErrandWall wall, string name) : IOfferwallPlacement
    {
        private const float RetrySeconds = 30;

        private Routine? _fetching;
        private Errand[]? _errands;

        public string Name => name;

        public bool IsContentReady => _errands is not null;

        public void RequestContent()
        {
            // Starts a fetch if none has run or the last is done; a request during a running one
            // is ignored.
            if (_fetching is not { IsDone: false })
                _fetching = ServiceManager.Resolve<CoroutineService>().StartRoutine(Fetch());
        }

        public void ShowContent()
        {
            // The list is used up by showing it, so the next showing needs a new request. With no
            // list, neither ContentShown nor ContentDismissed is raised.
            if (Once.Take(ref _errands) is not { } errands)
                return;

            Guard.Raise(wall.ContentShown, this);
            UIMgr.Current.EnsurePanel<ErrandBoardPanel>(panel => panel.Show(errands, Dismiss)).Else(Dismiss);
        }

        private void Dismiss() => Guard.Raise(wall.ContentDismissed, this);

        /// <summary>Waits for the log-in, and tries until it succeeds: the wall's button stays disabled until then.</summary>
        private IEnumerator Fetch()
        {
            yield return Wait.Until(() => Character.GetFirst() is not null);
            while (true)
            {
                var hasFailed = false;
                // An old list would make IsContentReady true and end the wait below before the
                // reply.
                _errands = null;
                NetMsg.Get("errands/list")
                    .OnSuccess(reply => _errands = ErrandList.In(reply))
                    .OnError(_ => hasFailed = true)
                    .Send();
                // Either callback ends the wait. After an error the loop pauses for RetrySeconds
                // and asks again, so ContentReady is raised only after a success.
                yield return Wait.Until(() => IsContentReady || hasFailed);
                if (!hasFailed)
                    break;
                yield return Wait.RealSeconds(RetrySeconds);
            }

            Guard.Raise(wall.ContentReady, this);
        }
    }
}
